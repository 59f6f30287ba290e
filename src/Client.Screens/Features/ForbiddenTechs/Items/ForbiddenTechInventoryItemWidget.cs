using System.Numerics;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>One of the player's techs, or one that is still being collected: what it is, what it does, and which ship has it.</summary>
public class ForbiddenTechInventoryItemWidget : Widget<InventoryItem>
{
    const NewFlagType FlagType = NewFlagType.InventoryItemForbiddenTech;

    static readonly int State = NameHash.Of("State");
    static readonly int Rarity = NameHash.Of("Rarity");
    static readonly int UnlockedBuffs = NameHash.Of("UnlockedBuffs");
    static readonly int Equipped = NameHash.Of("Equipped");
    static readonly int Ribbon = NameHash.Of("Ribbon");
    static readonly int CanBeUpgraded = NameHash.Of("CanBeUpgraded");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _name;
    [Stored(Optional = true)] TextLocalizer? _description;
    [Stored(Optional = true)] TextLocalizer? _level;
    [Stored(Optional = true)] TextLocalizer? _levelOfMax;
    [Stored(Optional = true)] TextLocalizer? _tierOfMax;

    /// <summary>Stands where the tech has no moving token, or no room for it.</summary>
    [Stored] ImageSelector _tokenImage;
    [Stored(Optional = true)] RectTransform? _contentParentRectTransform;
    [Stored(Optional = true)] ImageSelector? _subtypeIcon;
    [Stored(Optional = true)] TextLocalizer? _subtypeText;
    [Stored(Optional = true)] FleetInfoWidget? _fleetInfoWidget;
    [Stored(Optional = true)] ShipTileWidget? _shipTileWidget;
    [Stored(Optional = true)] BaseListContainer? _buffListScroller;
    [Stored(Optional = true)] ProgressBarWidget? _progressBarWidget;
    [Stored(Optional = true)] BaseListContainer? _buffsDotList;

    /// <summary>Where the tooltip goes, so that no list cuts it off.</summary>
    [Stored(Optional = true)] RectTransform? _itemTooltipWidgetParent;
    [Stored(Optional = true)] ForbiddenTechItemTooltipWidget? _itemTooltipWidget;
    [Stored(Optional = true)] GenericButtonWidget? _tooltipTriggerButton;
    [Stored(Optional = true)] TooltipWidget? _itemTooltip;
    [Stored(Optional = true)] RectTransform? _itemTooltipAnchor;

    AssetBundleResource? _tokenResource;
    SceneObject? _token;

    /// <summary>Heard by whoever shows the tooltips of tiles that have none of their own. Gets the place on the screen that it should point at.</summary>
    public static HubEvent<InventoryItem, Vector3> InfoTooltipClickedEvent;

    static NewFlagsManager NewFlags => NewFlagsManager.Instance;

    protected override void OnCreated()
    {
        if (_itemTooltipWidgetParent != null && _itemTooltipWidget != null)
            _itemTooltipWidget.Transform.SetParent(_itemTooltipWidgetParent, false);
        if (!NewFlagsManager.Initialized)
            return;
        NewFlags.NewFlagSetEvent += OnNewFlag;
        NewFlags.NewFlagClearedEvent += OnNewFlag;
    }

    protected override void OnDidBindContext() => OnClick(_tooltipTriggerButton, OnTooltipClicked);

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        if (m_context.ForbiddenTech is not { ForbiddenTechSpec: { } spec } tech)
            return;

        _name.SetIdentifierParams(m_context.IdRefs?.LocaId ?? 0);
        if (_description != null)
            _description.SetIdentifierParams(m_context.IdRefs?.LocaId ?? 0);
        if (_level != null)
            _level.SetTextParameters(tech.Level);
        if (_levelOfMax != null)
            _levelOfMax.SetTextParameters(tech.Level, spec.GetMaxLevelForTier(tech.Tier));
        if (_tierOfMax != null)
            _tierOfMax.SetTextParameters(tech.Tier, spec.TierMax);
        ShowToken();
        if (_subtypeIcon != null)
            _subtypeIcon.SetIdentifierParams((int)spec.Subtype);
        if (_subtypeText != null)
            _subtypeText.SetIdentifierParams((int)spec.Subtype);

        var techs = ForbiddenTechManager.Instance;
        if (techs.GetFleetDataByForbiddenTechId(tech.Id) is { } fleet)
        {
            _fleetInfoWidget.Present(DataProvider, fleet);
            _shipTileWidget.Present(DataProvider, fleet);
        }

        if (_buffListScroller != null)
            _buffListScroller.ClearAndGenerateContents(DataProvider, ForbiddenTechBuffRowContext.GenerateBuffListContext(tech, ForbiddenTechUpgradeType.ForbiddenTechUpgradeNone));
        if (_buffsDotList != null)
            _buffsDotList.ClearAndGenerateContents(DataProvider, ForbiddenTechBuffDotContext.GenerateBuffDotListContext(tech));
        _progressBarWidget.Present(DataProvider, new ProgressData(tech.ShardCount, spec.ShardsToUnlock));
        _animator.SetIntegerSafe(State, tech.IsLocked ? 0 : 1);
        _animator.SetIntegerSafe(Rarity, (int)m_context.Rarity);
        _animator.SetIntegerSafe(Equipped, (int)techs.GetForbiddenTechEquippedState(tech.Id));
        _animator.SetIntegerSafe(UnlockedBuffs, tech.GetActiveBuffsAmount());
        _animator.SetBoolSafe(CanBeUpgraded, tech.CanBeUpgraded);
        ShowRibbon();
    }

    protected override void ClearWidgetData()
    {
        _tokenImage.ClearIdentifierParams();
        if (_subtypeIcon != null)
            _subtypeIcon.ClearIdentifierParams();
        if (_subtypeText != null)
            _subtypeText.ClearIdentifierParams();
        if (_buffListScroller != null)
            _buffListScroller.ClearContents();
        _itemTooltipWidget.Drop();
    }

    void ShowToken()
    {
        var art = m_context.IdRefs?.ArtId ?? 0;
        var moving = _contentParentRectTransform == null ? null : AssetDefinition.Find<ForbiddenTechAssetDefinition>(art)?.Resource;
        _tokenImage.SetShown(moving == null);
        _tokenImage.SetIdentifierParams(art);

        if (!ReferenceEquals(moving, _tokenResource))
        {
            _tokenResource = moving;
            if (_token != null)
                EngineObject.Destroy(_token);
            _token = null;
            moving?.GetLoadedResource<SceneObject>(this, template =>
            {
                // The player may have gone on to another one meanwhile.
                if (!ReferenceEquals(moving, _tokenResource) || _token != null || template == null)
                    return;
                _token = EngineObject.Instantiate(template, _contentParentRectTransform!, false);
                ShowTokenState();
            }, static error => Debug.LogErrorFormat("[ForbiddenTechInventoryItemWidget] Error loading asset. Error: {0}", error), SceneObject);
        }

        ShowTokenState();
    }

    void ShowTokenState()
    {
        if (_token != null && m_context?.ForbiddenTech is { } tech)
            _token.GetComponent<Animator>().SetIntegerSafe(State, tech.IsLocked ? 0 : 1);
    }

    void ShowRibbon()
    {
        NewFlags.IsKnown(FlagType, m_context.RefId, out var isNew);
        _animator.SetBoolSafe(Ribbon, isNew && m_context.ForbiddenTech is { IsLocked: false });
    }

    void OnNewFlag(NewFlagType type, long id)
    {
        if (type == FlagType && m_context?.RefId == id)
            ShowRibbon();
    }

    void OnTooltipClicked()
    {
        var place = (_itemTooltipAnchor != null ? _itemTooltipAnchor : CachedRect).Position;
        if (_itemTooltipWidget == null)
            InfoTooltipClickedEvent.Raise(m_context, place);
        else
            _itemTooltipWidget.ShowAt(m_context.ForbiddenTech, _itemTooltip, place);
    }
}
