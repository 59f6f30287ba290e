namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Gives the next part of the way its range on the bar.</summary>
public class SetLoadingMainProgress : LoginStep
{
    [Stored(Optional = true)] public string DebugTitle = "";
    [Stored] BlackboardParameter<float> _startingProgressPoint = 0;
    [Stored] BlackboardParameter<float> _endingProgressPoint = 1;

    protected override void OnExecute()
    {
        var loading = Login.LoadingScreen;
        (loading.StartProgress, loading.EndProgress) = (_startingProgressPoint.Value, _endingProgressPoint.Value);
        LoadingProgress.Move(0, "SetLoadingMainProgress::OnExecute");
        EndAction();
    }
}
