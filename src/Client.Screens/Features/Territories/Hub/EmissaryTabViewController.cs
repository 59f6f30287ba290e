using System.Collections.Generic;

namespace Vantro.Orvex.Alliances.TerritoryCapture;

/// <summary>The emissaries of one's alliance, each with the territory where it sits, and the places that are still free.</summary>
public class EmissaryTabViewController : ViewController<AllianceSectionContext>, IDataContextProvider
{
    enum SeasonTimerState { NoTimer, EndingTimer }

    const int FightsAtOnce = 3;

    /// <summary>Units from one place of the list to the next.</summary>
    const float PlaceHeight = 302;

    [Stored] TextLocalizer _emissaryActiveCount;
    [Stored] TimerWidget _seasonTimerWidget;
    [Stored] SceneObject _countHolder;
    [Stored] SelectableList _emissariesList;
    [Stored] Animator _animator;

    /// <summary>What stands below the list follows its last place.</summary>
    [Stored] LayoutElement _listRoom;

    /// <summary>Where a free emissary could go next.</summary>
    [Stored] SceneObject _fights;
    [Stored] BaseListContainer _fightsList;
    [Stored] CarouselPositionHelper _carouselPositionHelper;
    [Stored] AllianceTerritoryHubViewController _allianceTerritoryHubViewController;
    [Stored] GenericButtonWidget _storeButton;
    [Stored] ShopCategory _shopCategory = ShopCategory.Territory_Capture;

    /// <summary>Shown to whoever is a guest on another world.</summary>
    [Stored] SceneObject _invadingLabel;

    readonly AnimatorParameterInfo _hasEmissaries = new("HasEmissaries");
    readonly AnimatorParameterInfo _seasonTimer = new("SeasonTimerState");
    readonly List<AllianceTerritoryEmissaryListItemContext> _emissariesContexts = [];
    AllianceTerritorySlots? _cachedAllianceTerritorySlots;
    BattlePassEvents? _seasonalBattlePass;

    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;

    protected override void OnDidBindCanvasContext()
    {
        Hear(ref TerritoryCaptureEvents.AllianceTerritorySlotsUpdatedEvent, OnSlotsUpdated);
        if (Territories.TryGetAllianceTerritorySlots(out var slots))
            _cachedAllianceTerritorySlots = slots;
        if (LocalPlayer.HasAlliance)
        {
            Territories.RequestAllianceTerritorySlots();
            AllianceManager.Instance.RequestAllianceInventory();
        }

        _seasonalBattlePass = TournamentManager.Instance.GetBattlePassByType(BattlePassType.TerritoryCapture);
        Hear(_seasonalBattlePass?.DirtyFlagsObservable, OnSeasonChanged);
        OnSeasonChanged(0);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        _seasonalBattlePass = null;
        _seasonTimerWidget.Drop();
    }

    protected override void AboutToShow()
    {
        var isAtHome = LocalPlayer.IsAtHome;
        _countHolder.SetActive(isAtHome && _cachedAllianceTerritorySlots != null);
        _invadingLabel.SetActive(!isAtHome);
        _carouselPositionHelper.RestoreCarouselPosition();
        OnClick(_storeButton, OpenStore);
        Hear(ref ScreenManager.ScreenOrientationChangedEvent, FitList);
        if (_cachedAllianceTerritorySlots != null)
            RefreshEmissariesContent();
        else
            _animator.SetBoolSafe(_hasEmissaries.ParameterNameHash, LocalPlayer.HasAlliance);
    }

    protected override void AboutToHide()
    {
        CanvasContext.ServiceDataList = null;
        foreach (var place in _emissariesContexts)
            place.ReleaseBGResourceOnClear = true;
        _emissariesList.ClearContents();
        _fightsList.ClearContents();
        _emissariesContexts.Clear();
    }

    void OpenStore() => SectionID.Shop_List.Enter(_shopCategory);

    void OnSlotsUpdated(AllianceTerritorySlots slots)
    {
        _cachedAllianceTerritorySlots = slots;
        RefreshEmissariesContent();
    }

    void RefreshEmissariesContent()
    {
        if (CanvasContext == null || !LocalPlayer.IsAtHome)
            return;

        if (_cachedAllianceTerritorySlots is not { } slots)
        {
            Debug.LogError("Failed to load Emissary Data");
            return;
        }

        var assigned = slots.GetAssignedTerritoryIds();
        var context = CanvasContext;
        _countHolder.SetActive(true);
        _emissaryActiveCount.SetTextParameters(assigned.Length, slots.SlotSize);
        _emissariesContexts.Clear();
        _animator.SetBoolSafe(_hasEmissaries.ParameterNameHash, assigned.Length > 0 || slots.SlotSize > 0);
        if (assigned.Length > 0)
            context.ServiceDataList = Territories.GetTerritoryServiceData(assigned, forceFetch: true);
        foreach (var territory in assigned)
        {
            _emissariesContexts.Add(new AllianceTerritoryEmissaryListItemContext(_emissariesContexts.Count, true, territory)
            {
                TerritoryCaptureServiceListData = context.ServiceDataList?.FindLast(services => services.TerritoryId == territory)
            });
        }

        for (var free = assigned.Length; free < slots.SlotSize; free++)
            _emissariesContexts.Add(new AllianceTerritoryEmissaryListItemContext(assigned.Length, false, 0));
        FitList(ScreenManager.Orientation);
        _emissariesList.ClearAndGenerateContents(this, _emissariesContexts);
        var fights = Territories.FindNextFights(slots, FightsAtOnce);
        _fights.SetActive(fights.Count > 0);
        _fightsList.ClearAndGenerateContents(this, fights);
        _allianceTerritoryHubViewController.LoadingComplete();
    }

    /// <summary>In an upright window each place has a line of its own.</summary>
    void FitList(ScreenOrientation orientation) =>
        _listRoom.PreferredHeight = (ScreenManager.IsPortrait(orientation) ? _emissariesContexts.Count : (_emissariesContexts.Count + 1) / 2) * PlaceHeight;

    void OnSeasonChanged(int flags)
    {
        var isOn = _seasonalBattlePass is { IsActive: true, IsRunning: true };
        _seasonTimerWidget.Present(this, isOn ? _seasonalBattlePass!.FreeEvent!.RoundSchedule!.RemainingTime : null);
        _animator.SetIntegerSafe(_seasonTimer.ParameterNameHash, (int)(isOn ? SeasonTimerState.EndingTimer : SeasonTimerState.NoTimer));
    }
}
