namespace Vantro.Orvex.ShipConstruction;

/// <summary>An order to build a ship. While another one lies on the slipway it stands back: it can still be given, and asks whether that one is to be hurried.</summary>
public class SlipwayOrder : Behaviour
{
    [Stored] ActionElementWidget _order = null!;
    [Stored] ActionLocaleSetting _whileFree = null!;
    [Stored] ActionLocaleSetting _whileTaken = null!;

    JobFollower Slipway => field ??= new JobFollower(JobType.ShipConstruction, OnJobChanged);

    protected override void OnEnabled() => Slipway.Start();

    protected override void OnDisabled() => Slipway.Stop();

    void OnJobChanged(IJob? job)
    {
        _order.LocaleSettings = job == null ? _whileFree : _whileTaken;
        _order.RefreshAppearance();
    }
}
