/*
 * Loads the startup files from the cloud and tells through CloudStorageDataStatus how far that is.
 * A waiting step ends when the answer comes; otherwise it ends at once and the status changes
 * later. A failed load doesn't fail the step, so whoever needs the data has to look at the status.
 */
namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Brings what the player keeps in the cloud and needs from the start. Without it the game goes on.</summary>
public class InitializeCloudStorageData : ExceptionHandlingActionTask
{
    [Stored] public bool WaitAndCheckResult;
    [Stored] public BlackboardParameter<DataStatus> CloudStorageDataStatus = DataStatus.Unknown;

    public override string Info => $"Cloud Loading Status: {CloudStorageDataStatus.Value} (Waiting? {WaitAndCheckResult})";

    protected override void SafeOnExecute()
    {
        CloudStorageDataStatus.Value = DataStatus.Loading;
        // Read once, because the callbacks may run after the step has ended, and the same value
        // has to decide in both places for the step to end just once.
        var waits = WaitAndCheckResult;
        App.SaveSystem.Cloud.Load(CloudFileType.Startup, new CallbackContainer<int>(
            _ => Finish(DataStatus.Done),
            error =>
            {
                if (waits)
                    Debug.LogErrorFormat("[InitializeCloudStorageData] Error: {0} / {1} / {2}\nFrom request url: {3}",
                        error?.Code, (error as S3Error)?.ErrorCode, error?.Message, error?.DebugPrintRequestUrl);
                Finish(DataStatus.Error);
            }), MergeFileStrategy.SectionTimestamp);
        if (!waits)
            EndAction();

        void Finish(DataStatus status)
        {
            // Set before the step ends, so that what follows a waiting step reads the final
            // status.
            CloudStorageDataStatus.Value = status;
            if (waits)
                EndAction();
        }
    }
}
