namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Moves the bar within the current range, to a place or by a share.</summary>
public class SetLoadingSubProgress : LoginStep
{
    [Stored] BlackboardParameter<float> progress = 0;
    [Stored] BlackboardParameter<bool> BumpProgress = false;
    [Stored(Optional = true)] public string DebugTitle = "";

    protected override void OnExecute()
    {
        if (BumpProgress.Value)
            Login.LoadingScreen.BumpGotoProgress(progress.Value);
        else
            Login.LoadingScreen.GotoProgress = progress.Value;
        LoadingProgress.Trace("SetLoadingSubProgress::OnExecute");
        EndAction();
    }
}
