using Vantro.Engine;

namespace Vantro.Orvex.Login.ActionNodes;

public class SetLoadingRetryGroup : ActionTask
{
    [Stored] BlackboardParameter<bool> RetryGroupState = false;

    protected override void OnExecute()
    {
        LoginSequence.Instance.ErrorPopup.SceneObject.SetActive(RetryGroupState.Value);
        EndAction();
    }
}
