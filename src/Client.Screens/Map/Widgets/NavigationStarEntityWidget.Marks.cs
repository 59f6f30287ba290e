namespace Vantro.Orvex.Navigation;

/// <summary>What happens in the system: of armada, mission and event the most important one, and whose territory it is.</summary>
public partial class NavigationStarEntityWidget
{
    [Stored] SceneObject _homeIcon;
    [Stored] SceneObject _allianceIcon;
    [Stored] SceneObject _deepSpaceIcon;

    /// <summary>The emblem of the player's alliance, where its station lies.</summary>
    [Stored] ImageSelector _stationEmblem;

    [Stored] SceneObject _missionIcon;
    [Stored] SceneObject _challengeIcon;

    [Stored] ImageDownloader _eventHighlightsIcon;
    [Stored] SceneObject _eventHighlightsFallback;

    /// <summary>A plate whose colour tells whose the armada is, and the icon upon it what for.</summary>
    [Stored] Graphic _armadaHolder;
    [Stored] Color _armadaBackgroundHostile = Color.White;
    [Stored] Color _armadaBackgroundSelf = Color.White;
    [Stored] Color _armadaBackgroundAlliance = Color.White;
    [Stored] SceneObject _armadaIconRegular;
    [Stored] SceneObject _armadaIconSolo;
    [Stored] SceneObject _armadaIconAssault;
    [Stored] SceneObject _armadaIconMta;

    [Stored] TerritoryOwnerStatusBaseWidget _territoryOwnerStatusWidget;
    [Stored] TerritoryTakeoverStatusBaseWidget _territoryTakeoverStatusWidget;
    [Stored] SceneObject _takeoverContainerObject;
    [Stored] WaveDefenseStatusWidget _waveDefenseStatusWidget;

    TerritoryContext? _territoryContext;
    bool _isTerritorySystem;
    WaveDefenseData? _waveDefense;

    protected override void OnCreated()
    {
        _wordsPlace = _words.AnchoredPosition;
        _eventHighlightsIcon.ImageLoadingFailedEvent += TryToShowHighlightFallbackImage;
    }

    void RefreshMarks()
    {
        SetActive(_homeIcon, Context.Home);
        SetActive(_allianceIcon, Context.HasAllianceMembers);
        SetActive(_deepSpaceIcon, Context.IsDeepSpace);
        RefreshStationEmblem();
        RefreshTerritory();
        RefreshMissionIcon();
        RefreshArmadaIcon();
        RefreshEventCalloutIcon();
        RefreshWaveDefense();
    }

    void ReleaseMarks()
    {
        _territoryContext = null;
        _isTerritorySystem = false;
        _territoryOwnerStatusWidget.ReleaseDataContext();
        _territoryTakeoverStatusWidget.ReleaseDataContext();
        _waveDefenseStatusWidget.ReleaseDataContext();
        if (_waveDefense != null)
            _waveDefense.StatusUpdatedEvent -= OnWaveDefenseUpdatedEventHandler;
        _waveDefense = null;
        _eventHighlightsIcon.Clear();
    }

    void RefreshStationEmblem()
    {
        var alliance = Context.HasCommonStation ? LocalPlayer.Alliance : null;
        SetActive(_stationEmblem, alliance != null);
        if (alliance != null)
            _stationEmblem.SetIdentifierParams(alliance.Emblem);
    }

    void RefreshTerritory()
    {
        _isTerritorySystem = TerritoryCaptureManager.Instance.TryGetTerritoryForSystem(Context.ID, out var territory);
        if (!_isTerritorySystem)
            return;

        _territoryContext = new TerritoryContext(territory);
        Bind(_territoryOwnerStatusWidget, _territoryContext);
        Bind(_territoryTakeoverStatusWidget, _territoryContext);
    }

    /// <summary>While the tutorial explains a territory nobody fights for it. The views of the galaxy have other things to tell.</summary>
    void UpdateTakeoverObjectActiveState(ZoomLevels zoom) => SetActive(_takeoverContainerObject,
        zoom == ZoomLevels.Near && NavigationDirector.GalaxyViewMode == NavigationDirector.GalaxyViewToggle.Default && _territoryContext is { Territory.OverlayId: not TerritoryCaptureManager.TutorialOverlayId });

    void RefreshMissionIcon()
    {
        var hasArmada = Context.HasActiveArmadas && Context.RelevantArmada != null;
        var hasChallenge = Context.HasActiveInProgressChallengeMission;
        SetActive(_challengeIcon, !hasArmada && hasChallenge);
        SetActive(_missionIcon, !hasArmada && !hasChallenge && (Context.HasActiveMissions || MissionManager.Instance.GoalAt(Context.ID) != null));
    }

    void RefreshArmadaIcon()
    {
        var armada = Context.RelevantArmada;
        _armadaHolder.SceneObject.SetActive(armada != null);
        if (armada == null)
            return;

        var icon = armada.Kind switch
        {
            ArmadaKind.Solo => _armadaIconSolo,
            ArmadaKind.Assault => _armadaIconAssault,
            ArmadaKind.MultiTarget => _armadaIconMta,
            _ => _armadaIconRegular
        };
        foreach (var other in (SceneObject?[])[_armadaIconSolo, _armadaIconAssault, _armadaIconMta, _armadaIconRegular])
            SetActive(other, other == icon);
        _armadaHolder.Color = armada.RelationType switch
        {
            ArmadaRelationType.HostileToLocalPlayer or ArmadaRelationType.HostileToLocalPlayerAlliance
                or ArmadaRelationType.HostileToLocalPlayerSolo or ArmadaRelationType.HostileToLocalPlayerAllianceSolo => _armadaBackgroundHostile,
            ArmadaRelationType.OwnedByLocalPlayer or ArmadaRelationType.OwnedByLocalPlayerSolo => _armadaBackgroundSelf,
            _ => _armadaBackgroundAlliance
        };
    }

    void RefreshEventCalloutIcon()
    {
        SetActive(_eventHighlightsFallback, false);
        _eventHighlightsIcon.Clear();
        _eventHighlightsIcon.SceneObject.SetActive(false);
        if (Context.EventHighlightType == EventHighlights.EventHighlightType.Unknown || Context.HasActiveArmadas || Context.HasActiveMissions)
            return;

        if (!TournamentManager.Instance.TryGetEventCalloutImageIdForGalaxyNode(Context.ID, out var image) || image == null)
        {
            TryToShowHighlightFallbackImage();
            return;
        }

        _eventHighlightsIcon.SceneObject.SetActive(true);
        _eventHighlightsIcon.SetLiveOpsImageID(image.ArtFileReference, clearFirst: true, keepInCache: false);
    }

    void TryToShowHighlightFallbackImage()
    {
        SetActive(_eventHighlightsIcon, false);
        SetActive(_eventHighlightsFallback, true);
    }

    void RefreshWaveDefense()
    {
        if (!Context.IsWaveDefense || Context.WaveDefenseData is not { } data)
            return;

        if (_waveDefense != data)
        {
            if (_waveDefense != null)
                _waveDefense.StatusUpdatedEvent -= OnWaveDefenseUpdatedEventHandler;
            _waveDefense = data;
            data.StatusUpdatedEvent += OnWaveDefenseUpdatedEventHandler;
        }

        Bind(_waveDefenseStatusWidget, data);
    }

    void OnWaveDefenseUpdatedEventHandler() => _waveDefenseStatusWidget.OrNull()?.RefreshAppearance();

    static void Bind(Widget? widget, object context)
    {
        if (widget == null)
            return;

        widget.BindDataContext(null, context);
        widget.RefreshAppearance();
    }
}
