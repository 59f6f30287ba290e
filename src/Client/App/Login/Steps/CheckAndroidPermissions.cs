/*
 * Posts its two stages and ends the step within OnExecute. WaitForWriteExternalPermission is a
 * routine of its own, which asks the platform until the permission is there and then ends the step
 * itself.
 */
using System.Collections;

namespace Vantro.Orvex.Login.ActionNodes;

public class CheckAndroidPermissions : ActionTask
{
    const string Granted = "CheckAndroidPermissions Permission Granted";
    const float SecondsBetweenChecks = 0.1f;

    protected override void OnExecute()
    {
        LoginSequence.PostLoginStage("CheckAndroidPermissions STARTED");
        LoginSequence.PostLoginStage(Granted);
        EndAction();
    }

    public IEnumerator WaitForWriteExternalPermission()
    {
        while (!HalvanePlatform.Instance.CheckPermission(DangerousAndroidPermission.WRITE_EXTERNAL_STORAGE))
            yield return SecondsBetweenChecks;

        LoginSequence.PostLoginStage(Granted);
        EndAction();
    }
}
