namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Opens the notes over a developer's login: how far it is, and what the accounts say.</summary>
public class LoginDebugSetup : ExceptionHandlingActionTask
{
    /// <summary>Empty until somebody opens it.</summary>
    [Stored] BlackboardParameter<SceneObject> _loginDebugCanvas = new();

    protected override void SafeOnExecute()
    {
        if (_loginDebugCanvas.Value == null)
            _loginDebugCanvas.Value = Login.OpenDebugCanvas();
        EndAction();
    }
}
