using System;

namespace Vantro.Orvex.Ships;

/// <summary>A ship in a list: its picture, its kind and how strong it is. What the player hasn't seen yet is marked.</summary>
public class ShipTileWidget : Widget<FleetPlayerData>
{
    const int None = -1;

    static readonly int Rarity = NameHash.Of("Rarity");
    static readonly int State = NameHash.Of("State");
    static readonly int Ribbon = NameHash.Of("Ribbon");

    [Stored] ImageResourceLoader _shipImage;
    [Stored(Optional = true)] ImageSelector? _shipTypeIcon;
    [Stored(Optional = true)] TextLocalizer? _strenghtText;
    [Stored(Optional = true)] Button? _button;
    [Stored(Optional = true)] Animator? _animator;

    Ship? _followed;

    public new event Action<FleetPlayerData>? OnClick;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (_button != null)
            _button.Clicked.Add(Click);
        Follow(m_context?.Ship);
        RefreshAppearance();
    }

    protected override void OnDisabled()
    {
        if (_button != null)
            _button.Clicked.Remove(Click);
        Follow(null);
    }

    protected override void OnDidBindContext()
    {
        Follow(m_context.Ship);
        RefreshAppearance();
    }

    protected override void OnAboutToReleaseContext() => Follow(null);

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var ship = m_context.Ship;
        _animator.SetIntegerSafe(Rarity, ship == null ? None : (int)ship.Rarity);
        _animator.SetIntegerSafe(State, (int)(ship?.ShipState ?? Ship.State.Invalid));
        _animator.SetBoolSafe(Ribbon, ship?.IsNew == true);

        var isPresent = m_context.HasShip && ship!.ShipState != Ship.State.Invalid;
        _shipImage.ShowShip(isPresent ? ship : null);
        _shipTypeIcon.SetShown(isPresent);
        _strenghtText.SetShown(isPresent);
        if (!isPresent)
            return;

        if (_shipTypeIcon != null && m_context.Hull is { } hull)
            _shipTypeIcon.SetIdentifierParams(hull.Type);
        if (_strenghtText != null)
            _strenghtText.SetTextParameters(m_context.GetStat(StatType.ShipStrength).CurrentValue);
    }

    void Follow(Ship? ship)
    {
        _followed?.DirtyFlagsObservable.Unsubscribe(OnShipChanged);
        _followed = ship;
        _followed?.DirtyFlagsObservable.Subscribe(OnShipChanged);
    }

    void OnShipChanged(int flags)
    {
        if ((flags & BaseShip.DirtyFlagsConsts.IS_NEW) != 0)
            _animator.SetBoolSafe(Ribbon, _followed!.IsNew);
    }

    void Click()
    {
        if (m_context != null)
            OnClick?.Raise(m_context);
    }
}
