namespace Vantro.Orvex.ShipConstruction;

/// <summary>An order to build a ship. While another one lies on the slipway it stands back: it can still be given, and asks whether that one is to be hurried. So do orders beside the one that matters most.</summary>
public class SlipwayOrder : Behaviour
{
    [Stored] ActionElementWidget _order;
    [Stored] ActionLocaleSetting _whileFree;
    [Stored] ActionLocaleSetting _whileTaken;

    bool _isTaken;

    JobFollower Slipway => field ??= new JobFollower(JobType.ShipConstruction, OnJobChanged);

    protected override void OnEnabled() => Slipway.Start();

    protected override void OnDisabled() => Slipway.Stop();

    /// <summary>Another ship matters more.</summary>
    public bool StandsBack
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Show();
        }
    }

    void OnJobChanged(IJob? job)
    {
        _isTaken = job != null;
        Show();
    }

    void Show()
    {
        _order.LocaleSettings = _isTaken || StandsBack ? _whileTaken : _whileFree;
        _order.RefreshAppearance();
    }
}
