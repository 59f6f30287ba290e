namespace Vantro.Orvex.ObjectViewer;

/// <summary>Whose station it is. Members come in here, and may take it off the map.</summary>
public class AllianceStarbaseObjectViewerWidget : PlaceViewerWidget
{
    [Stored] GenericButtonWidget _stationButton;
    [Stored] GenericButtonWidget _recallButton;
    [Stored] TooltipTrigger _recallButtonTooltip;

    /// <summary>Tells members who can't recall it that it is theirs.</summary>
    [Stored] SceneObject _yourStarbaseLabel;
    [Stored] GenericButtonWidget _allianceButton;
    [Stored] ImageSelector _allianceEmblem;
    [Stored] TextLocalizer _allianceName;
    [Stored] TextLocalizer _allianceTag;
    [Stored] ShipStrengthWidget _shipStrengthWidget;

    BattleTargetData? _battleTargetData;

    static AllianceStarbaseManager Station => AllianceStarbaseManager.Instance;

    AllianceProfile? Alliance => Poi == null ? null : Alliances.GetAllianceProfile(Poi.AllianceId);
    bool IsOwn => Poi != null && Poi.AllianceId == LocalPlayer.AllianceId;
    static AllianceManager Alliances => AllianceManager.Instance;

    protected override Bookmark CreateBookmark(Location place) => new(place, BookmarkLocationType.AllianceStarbase, Alliance);

    protected override AssetViewerConfig[] GetConfig(ref bool usingFallback)
    {
        var picture = Station.GetPicture();
        usingFallback = picture == null;
        return picture ?? GetFallbackConfig();
    }

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        Hear(ref BattleTargetData.Updated, ShowStrength);
        Hear(ref ArmadaEvents.AllianceDefendingArmadasUpdatedEvent, SetRecallButton);
        Hear(ref ArmadaEvents.AllianceAttackingArmadasUpdatedEvent, SetRecallButton);
        Hear(ref AllianceEvents.AllianceMemberRankChangedEvent, OnRankChanged);
        // It is a target now, for which there is another panel.
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, HideAllViewers);
        OnClick(_stationButton, Station.Enter);
        OnClick(_recallButton, Recall);
        OnClick(_allianceButton, ShowAlliance);
    }

    protected override void Clear()
    {
        _shipStrengthWidget.Drop();
        _battleTargetData = null;
        base.Clear();
    }

    protected override void ContextChanged()
    {
        base.ContextChanged();
        if (Alliance is { } alliance)
        {
            _allianceEmblem.SetIdentifierParams(alliance.Emblem);
            _allianceName.SetTextParameters(alliance.Name);
            _allianceTag.SetTextParameters(alliance.Tag);
        }

        _stationButton.SceneObject.SetActive(IsOwn);
        SetRecallButton();
        _battleTargetData = Poi == null ? null : ScanningManager.Instance.RetrieveBattleTargetDataForAllianceStarbase(FleetsManager.Instance.GetSelectedFleetID(), Poi.AllianceId, false);
        ShowStrength();
    }

    /// <summary>Known once the station has been scanned.</summary>
    void ShowStrength()
    {
        var isKnown = _battleTargetData is { TargetAllianceStarbaseData: not null, IsQuickScanDataReady: true };
        _shipStrengthWidget.SetShown(isKnown);
        _shipStrengthWidget.Present(DataProvider, isKnown ? _battleTargetData!.TotalTargetFleetStats : null);
    }

    void OnRankChanged(AllianceRank member) => SetRecallButton();

    void SetRecallButton()
    {
        var isAttacked = Station.IsAllianceStarbaseUnderAttack;
        var isBlocked = isAttacked || Station.IsAllianceAssaulting;
        var mayRecall = LocalPlayer.May(AlliancePermission.RelocateAllianceStarbase);
        _recallButton.SceneObject.SetActive(IsOwn && mayRecall);
        _yourStarbaseLabel.SetActive(IsOwn && !mayRecall);
        _recallButton.OverrideInteractable(!isBlocked);
        _recallButtonTooltip.Enabled = isBlocked;
        (_recallButtonTooltip.Header, _recallButtonTooltip.Description) = Station.Texts.WhyNoRecall(isAttacked);
    }

    void Recall() => Station.RecallStarbase(new CallbackContainer<bool>(_ =>
    {
        if (this != null)
            HideAllViewers();
    }, static error => error.Show()));

    void ShowAlliance()
    {
        if (Alliance is { } alliance)
            Alliances.ShowAllianceCard(alliance.Id);
    }
}
