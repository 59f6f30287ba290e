namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Fetches the messages that the player may find on arrival. Nobody waits for them.</summary>
public class PrefetchInterstitials : ActionTask
{
    [Stored] public BlackboardParameter<DataStatus> InterstitialFetchStatus = DataStatus.Unknown;

    protected override void OnExecute()
    {
        InterstitialFetchStatus.Value = DataStatus.Loading;
        InterstitialManager.Instance.Prefetch();
        EndAction();
    }
}
