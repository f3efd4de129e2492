import { answerJobs } from './askWorker'
import { encodePicture } from './encodePicture'

answerJobs(encodePicture)
