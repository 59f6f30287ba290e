using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Interstitial;

/// <summary>When a message may appear: never while the player is led, attacked, talked to or on the way elsewhere.</summary>
public partial class InterstitialManager
{
    const string NextMessageKey = "next_message_minute";
    const string OpenMessageKey = "open_message";
    const string OpenNotesKey = "open_notes";

    /// <summary>The place of what happened while the player was away.</summary>
    const string ReturnPlacement = "return";

    /// <summary>The last message that was asked for is shown by the game itself, when its picture is here.</summary>
    bool _isAwaited;

    /// <summary>Nothing was shown in this section, but something may have come for it meanwhile.</summary>
    bool _currentPlacementNewlyFetched;

    SceneQueueHelper<string>? _sceneQueueHelper;

    /// <summary>The id of a message that the platform wants shown, until it is.</summary>
    string _plcInterstitialId = "";

    /// <summary>The player is on the way into the game. Nobody reads over the picture of the start what happened while they were away.</summary>
    bool _tellsOnArrival;

    /// <summary>Whether a message came while the player was busy.</summary>
    bool _waitsForTime;

    /// <summary>Where the player has arrived and was busy, or empty. Whoever is led from the first step on would never hear what happened while they were away.</summary>
    string _placementToAskFor = "";

    /// <summary>The player keeps it, so that a new start of the game doesn't bring the next message.</summary>
    static DateTime NextMessageTime
    {
        get => DateTime.UnixEpoch.AddMinutes(PersistentPrefsManager.Instance.GetInt(NextMessageKey, 0, true));
        set => PersistentPrefsManager.Instance.SetInt(NextMessageKey, (int)Math.Ceiling((value - DateTime.UnixEpoch).TotalMinutes), true);
    }

    /// <summary>The id of the message that fills the screen, or empty. It outlives the program.</summary>
    static string OpenMessage
    {
        get => UserPrefs.GetString(OpenMessageKey, "", true);
        set => UserPrefs.SetString(OpenMessageKey, value, true);
    }

    /// <summary>The id of what happened while the player was away, until they have read it, or empty. It outlives the program.</summary>
    static string OpenNotes
    {
        get => UserPrefs.GetString(OpenNotesKey, "", true);
        set => UserPrefs.SetString(OpenNotesKey, value, true);
    }

    static bool IsLayoutOpen => CanvasPackage.SchemaRenderApi?.IsCanvasOpen == true;

    static bool HasPlayerTime => !TutorialManager.IsLeading && !IsStationAttacked && !MissionManager.Instance.MissionDialogueActive && !DialogueSystem.IsDialogueActive()
        && !ScreenManager.IsDialogShowing && !UIManager.IsWordShown && !IsLayoutOpen && !DeepLinkingManager.Instance.Processing;

    static bool IsStationAttacked => NotificationManager.Instance.GetNotifications(NotificationProducerType.IncomingFleet)
        .Exists(static attack => attack?.IncomingFleetParams != null && attack.ExpiryTimestamp?.ToDateTime() > DateTimeUtils.UtcNow);

    public bool IsInterstitialPendingForSection(SectionID sectionId, bool ignoreNewlyFetched) => IsInterstitialPendingForPlacement(GetPlacement(sectionId), ignoreNewlyFetched);

    /// <param name="ignoreNewlyFetched">What came while the player was here is shown at the next visit, so it doesn't count yet.</param>
    public bool IsInterstitialPendingForPlacement(string placement, bool ignoreNewlyFetched) =>
        !TutorialManager.IsActive && placement != "" && _pendingMessages.GetValueOrDefault(placement) is { FetchStatus: DataStatus.Done } message && DateTimeUtils.UtcNow >= NextMessageTime
        && !(ignoreNewlyFetched && _currentPlacementNewlyFetched) && Api?.InAppMessageIsActive(message.Message.Id) == true && HasPlayerTime && !IsAnyAvailable(ReturnPlacement);

    public bool IsInterstitialIdValid(string interstitialId) => Api?.InAppMessageExists(interstitialId) == true;

    /// <summary>Shows this one, whatever speaks against it. Its picture may still be on its way.</summary>
    public bool ShowInterstitial(string interstitialId, string placement)
    {
        if (!IsInterstitialIdValid(interstitialId))
        {
            Debug.LogErrorFormat("Failed to show Interstitial {0}, could not find it.", interstitialId);
            return false;
        }

        ForceTriggerInAppMessage(interstitialId);
        return ForceTriggerPlacement(interstitialId);
    }

    /// <summary>Shows what waits here for the player who has arrived, or asks for something for the next time.</summary>
    public bool TriggerPlacement(SectionID sectionId)
    {
        var placement = GetPlacement(sectionId);
        if (IsInterstitialPendingForPlacement(placement, false))
            return ForceTriggerPlacement(placement);

        if (placement == "" || HasPlayerTime)
            AskFor(placement);
        else
            _placementToAskFor = placement;
        return false;
    }

    void AskFor(string placement)
    {
        _placementToAskFor = "";
        if (placement == GetPlacement(SectionID.Starbase_Exterior) && TellWhatHappened() || placement == "" || DateTimeUtils.UtcNow < NextMessageTime)
            return;

        var isAny = IsAnyAvailable(placement);
        _isAwaited = false;
        TriggerInAppMessage(placement);
        // Dialogs and layouts of their own have appeared at once.
        if (isAny && !_isAwaited)
            LeaveAlone(placement);
    }

    /// <summary>Whoever comes back hears of that before anything else, however lately they were told something.</summary>
    bool TellWhatHappened()
    {
        _tellsOnArrival = SectionManager.IsChanging || SectionManager.Current is SectionID.AppInit or SectionID.Login;
        if (Available(ReturnPlacement) is { } notes)
            OpenNotes = notes;
        // Whoever has ended the game over them hasn't read them.
        else if (OpenNotes == "" || IsLayoutOpen || !IsInterstitialIdValid(OpenNotes))
            return false;

        if (_tellsOnArrival)
            return true;

        ForceTriggerInAppMessage(OpenNotes);
        LeaveAlone(ReturnPlacement);
        return true;
    }

    public bool ForceTriggerPlacement(string placement)
    {
        if (!_pendingMessages.TryGetValue(placement, out var message))
            return false;

        _interstitialContext.Interstitial = message;
        TriggerInterstitialSection();
        return true;
    }

    public void TriggerInterstitialSection()
    {
        // A message that is shown already changes to the new one.
        var sections = Sections;
        var isShown = sections is { CurrentSection: SectionID.Interstitial, IsSectionChangeInProgress: false } || sections.TriggerSectionChange(SectionID.Interstitial, _interstitialContext);
        if (!isShown && _plcInterstitialId != "")
            _sceneQueueHelper!.SetUnloadedObject(_plcInterstitialId);
        _plcInterstitialId = "";
    }

    /// <summary>Shows nothing more there for a while, as the player has read something.</summary>
    void LeaveAlone(string placement) =>
        NextMessageTime = DateTimeUtils.UtcNow.AddMinutes(_interstitialFrequencies.GetFrequencyForPlacement(placement));

    void OnSectionChangeCompleted(SectionStatus status)
    {
        if (status.PreviousSection != SectionID.Interstitial)
        {
            // That is the first arrival alone. Whoever is attacked then is told at home, as soon as they have time.
            var tellsNow = _tellsOnArrival && !IsStationAttacked;
            _tellsOnArrival = false;
            _currentPlacementNewlyFetched = tellsNow && TellWhatHappened() || !TriggerPlacement(status.CurrentSection);
            return;
        }

        OpenMessage = "";
        // Whoever has followed a link out of a message doesn't come back to it.
        if (Sections.History.Last == SectionID.Interstitial)
            Sections.History.RemoveLast();
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        (_currentPlacementNewlyFetched, _placementToAskFor) = (false, "");
        return CheckFeedback.Ok;
    }

    void OnPlcReceived(string id) => _sceneQueueHelper!.AddObjectToQueue(id);

    /// <summary>Shows a message as soon as the player isn't busy.</summary>
    void ShowLifeCycleInterstitial(string id)
    {
        if (!IsInterstitialIdValid(id))
            FetchAndShow(id);
        else if (!HasPlayerTime)
        {
            _sceneQueueHelper!.SetUnloadedObject(id);
            _waitsForTime = true;
        }
        else
        {
            _plcInterstitialId = id;
            ShowInterstitial(id, id);
        }
    }

    /// <summary>Fetches a message that came after the login. Without an answer it is asked for again at the next arrival.</summary>
    void FetchAndShow(string id)
    {
        _sceneQueueHelper!.SetUnloadedObject(id);
        if (Api == null)
            return;
        Fetch(() =>
        {
            if (!IsInterstitialIdValid(id))
                _sceneQueueHelper.SetUnloadedObject(null);
            else
                _waitsForTime = true;
        });
    }
}
