namespace Vantro.Orvex.HUD;

/// <summary>A fleet of the player: its ship, its name, and how much of its hull is left.</summary>
public class FleetBarItem : Widget<FleetPlayerData>
{
    /// <summary>With less than this share of its hull a fleet should rather go home.</summary>
    const double Weak = 0.5;

    [Stored] TextLocalizer _name;
    [Stored] RawImage _picture;

    /// <summary>Is as wide as what is left of the hull.</summary>
    [Stored] RectTransform _hull;
    [Stored] Graphic _hullLight;
    [Stored] Color _soundHull;
    [Stored] Color _weakHull;
    [Stored] FleetStateWidget _stateWidget;
    [Stored] MiningProgressWidget _mine;
    [Stored] ShipBarItemLocalViewController _abilityItem;
    [Stored] ShortcutKeybindHint _shortcutKeybindHint;

    /// <summary>What the fleet's greetings point at.</summary>
    public RectTransform HailingFrequenciesPopupAnchor => _abilityItem.HailingFrequenciesPopupAnchor;

    readonly LocaleTextContext _nameContext = ShipsLocaleSettings.Shared.ShipName;
    AssetBundleResource? _shownPicture;

    /// <summary>In space, what the map knows of the ship answers for it, so this isn't always the same.</summary>
    IProgressData? _health;

    protected override void OnDidBindContext()
    {
        Hear(ref Context.OnStateChangedEvent, RefreshAppearance);
        Hear(ref Context.OnShipsChangedEvent, RefreshAppearance);
        Hear(ref FleetEvents.PlayerShipCosmeticsUpdatedEvent, OnShipPainted);
        _abilityItem.BindDataContext(DataProvider, Context);
        _stateWidget.BindDataContext(DataProvider, Context);
        _stateWidget.RefreshAppearance();
        _shortcutKeybindHint.SetInputAction(ShortcutsManager.Instance.Find($"ship_{(char)('a' + Context.Index)}"));
        if (TutorialManager.Initialized && GetComponent<TutorialComponentBase>() is { } target)
            target.TutorialId = TutorialManager.Instance.GetFleetUIID(Context.Index);
        RefreshAppearance();
    }

    protected override void OnAboutToReleaseContext()
    {
        _abilityItem.ReleaseDataContext();
        _stateWidget.ReleaseDataContext();
        _mine.ReleaseDataContext();
        Follow(null);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _nameContext.IdentifierParameters = [Context.Index];
        _name.SetContext(_nameContext);
        ShowShip();
        ShowMine();
        Follow(Context.GetStat(Stats.StatType.CurrentHullHP));
        ShowHealth();
    }

    void Follow(IProgressData? health)
    {
        if (ReferenceEquals(health, _health))
            return;

        _health?.DirtyFlagsObservable.Unsubscribe(OnHealthChanged);
        _health = health;
        _health?.DirtyFlagsObservable.Subscribe(OnHealthChanged);
    }

    void OnHealthChanged(int flags) => ShowHealth();

    void ShowHealth()
    {
        var left = _health?.NormalizedValue ?? 0;
        _hull.AnchorMax = new System.Numerics.Vector2((float)left, 1);
        _hullLight.Color = left < Weak ? _weakHull : _soundHull;
    }

    void ShowMine()
    {
        var isMining = Context.IsMining;
        _mine.SceneObject.SetActive(isMining);
        if (isMining)
            _mine.BindDataContext(DataProvider, Context);
        else
            _mine.ReleaseDataContext();
        _mine.RefreshAppearance();
    }

    void ShowShip()
    {
        var wanted = ShipPictures.Find(Context);
        if (ReferenceEquals(wanted, _shownPicture))
            return;

        _shownPicture = wanted;
        _picture.Enabled = false;
        wanted?.GetLoadedResource<Texture>(this, picture =>
        {
            if (ReferenceEquals(wanted, _shownPicture))
                (_picture.Texture, _picture.Enabled) = (picture, picture != null);
        }, null, SceneObject);
    }

    void OnShipPainted(Ship ship)
    {
        if (ship.ID == Context.Ship?.ID)
            RefreshAppearance();
    }
}
