using Vantro.Engine;

namespace Vantro.Orvex.Login.ActionNodes;

public class LoginDebugSetup : ExceptionHandlingActionTask
{
    /// <summary>The developers' view of what the accounts log.</summary>
    [Stored] BlackboardParameter<SceneObject> _loginDebugCanvas = new();

    protected override void SafeOnExecute() => EndAction();
}
