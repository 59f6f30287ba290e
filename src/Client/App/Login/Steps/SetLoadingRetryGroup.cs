namespace Vantro.Orvex.Login.ActionNodes;

public class SetLoadingRetryGroup : LoginStep
{
    [Stored] BlackboardParameter<bool> RetryGroupState = false;

    protected override void OnExecute()
    {
        Login.ErrorPopup.SceneObject.SetActive(RetryGroupState.Value);
        EndAction();
    }
}
