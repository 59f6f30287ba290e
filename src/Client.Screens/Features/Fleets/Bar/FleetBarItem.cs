#nullable disable
using Vantro.Client.AssetBundles;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Ships;
using Vantro.Orvex.Tutorial;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.HUD;

/// <summary>A fleet of the player: its ship, its name, and how much of its hull is left.</summary>
public class FleetBarItem : Widget<FleetPlayerData>
{
    [Stored] TextLocalizer _name;
    [Stored] RawImage _picture;

    /// <summary>As wide as what is left of the hull.</summary>
    [Stored] RectTransform _hull;
    [Stored] FleetStateWidget _stateWidget;
    [Stored] MiningProgressWidget _mine;
    [Stored] ShipBarItemLocalViewController _abilityItem;
    [Stored] ShortcutKeybindHint _shortcutKeybindHint;

    /// <summary>What the fleet's greetings point at.</summary>
    public RectTransform HailingFrequenciesPopupAnchor => _abilityItem.HailingFrequenciesPopupAnchor;

    readonly LocaleTextContext _nameContext = ShipsLocaleSettings.Shared.ShipName;
    AssetBundleResource _shownPicture;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        Context.OnStateChangedEvent += RefreshAppearance;
        Context.OnShipsChangedEvent += RefreshAppearance;
        FleetEvents.PlayerShipCosmeticsUpdatedEvent += OnShipPainted;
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
        base.OnAboutToReleaseContext();
        Context.OnStateChangedEvent -= RefreshAppearance;
        Context.OnShipsChangedEvent -= RefreshAppearance;
        FleetEvents.PlayerShipCosmeticsUpdatedEvent -= OnShipPainted;
        _abilityItem.ReleaseDataContext();
        _stateWidget.ReleaseDataContext();
        _mine.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _nameContext.IdentifierParameters = [Context.Index];
        _name.SetContext(_nameContext);
        ShowShip();
        ShowMine();
        _hull.AnchorMax = new System.Numerics.Vector2((float)Context.GetStat(Stats.StatType.CurrentHullHP).NormalizedValue, 1);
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
