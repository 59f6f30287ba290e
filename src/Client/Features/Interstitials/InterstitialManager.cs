using System;
using System.Collections.Generic;
using System.Linq;
using Halvane.InAppMessaging;
using Halvane.InAppMessaging.Api.Public;

namespace Vantro.Orvex.Interstitial;

/// <summary>
/// Shows what the publisher wants to tell the player, on arrival and in a free moment. A message that comes for a place waits until its picture is here and
/// the player comes there again; after each there is none for a while.
/// </summary>
public partial class InterstitialManager : MonoSingleton<InterstitialManager>
{
    [Stored] InterstitialTemplateTypes _interstitialTemplateTypes;
    [Stored] InterstitialPlacements _interstitialPlacements;
    [Stored] InterstitialFrequencies _interstitialFrequencies;

    /// <summary>Sections whose messages are asked for at the login, so that they are ready at the first arrival.</summary>
    [Stored(Optional = true)] List<SectionID> _prefetchPlacementInterstitials = [];

    readonly InterstitialContext _interstitialContext = new();

    /// <summary>The messages, by their place.</summary>
    readonly Dictionary<string, InterstitialMessage> _pendingMessages = [];
    readonly List<InterstitialMessage> _pendingMessageImagesToFetch = [];

    /// <summary>The game can show all messages, since it fetches their pictures itself. The SDK looks into this set.</summary>
    readonly HashSet<string> _showable = [];

    /// <summary>Messages whose layout isn't known, or whose picture can't be had. They make room for others until the next login.</summary>
    readonly HashSet<string> _unshowable = [];

    bool _prefetchRunning;

    /// <summary>A layout that the SDK draws says nothing when it closes.</summary>
    bool _wasLayoutOpen;

    /// <summary>What developers can do.</summary>
    public InterstitialCheats Cheats { get; } = new();

    static IInAppMessageApi? Api => InAppMessagingPackage.InAppMessageApi;
    static SectionManager Sections => Hub.SectionManager;

    [BeforeFirstScene(0)]
    public static void SetupMessagingConnection() => InAppMessagingPackage.EnableServerConnection();

    protected override void Initialize()
    {
        ProvidersApi.SetupProvider<IAttributesProvider?>(new PlayerAttributes(), true);
        _sceneQueueHelper = new SceneQueueHelper<string>(null, useDefaultPlacements: true, shouldProcessInstantly: true);
        _sceneQueueHelper.OnObjectProcessed += ShowLifeCycleInterstitial;
        Sections.OnSectionChangeCompleted += OnSectionChangeCompleted;
        Sections.OnLeaveSection += OnLeaveSection;
        PlayerLifeCycleEvents.PlcReceivedEvent += OnPlcReceived;
    }

    protected override void OnDestroyed()
    {
        Api?.RemoveTriggeredNewInAppMessage(OnTriggeredNewInAppMessage);
        Api?.OnInAppMessagesRetrieved(null);
        _sceneQueueHelper?.Dispose();
        ClearPendingMessages();
    }

    protected override void OnApplicationPrepareReload()
    {
        ClearPendingMessages();
        _prefetchRunning = false;
        Api?.OnInAppMessagesRetrieved(null);
    }

    /// <summary>Fetches the pictures of what waits.</summary>
    protected override void OnLateUpdate()
    {
        if (_wasLayoutOpen && !IsLayoutOpen)
            OpenNotes = "";
        _wasLayoutOpen = IsLayoutOpen;

        if (_waitsForTime && HasPlayerTime)
        {
            _waitsForTime = false;
            _sceneQueueHelper!.ProcessNow();
        }

        if (_placementToAskFor != "" && HasPlayerTime)
            AskFor(_placementToAskFor);

        if (_pendingMessageImagesToFetch.Count == 0)
            return;

        for (var i = _pendingMessageImagesToFetch.Count - 1; i >= 0; i--)
        {
            var message = _pendingMessageImagesToFetch[i];
            if (message.FetchStatus == DataStatus.Unknown)
                message.FetchImage();
            if (message.FetchStatus is DataStatus.Done or DataStatus.Error)
                _pendingMessageImagesToFetch.Remove(message);
        }

        _prefetchRunning &= _pendingMessageImagesToFetch.Count > 0;
    }

    /// <summary>Asks for the messages at the login. What was stored serves when nobody answers.</summary>
    public void Prefetch()
    {
        if (_prefetchRunning || Api is not { } api)
            return;

        _prefetchRunning = true;
        _unshowable.Clear();
        api.RemoveTriggeredNewInAppMessage(OnTriggeredNewInAppMessage);
        api.OnTriggeredNewInAppMessage(OnTriggeredNewInAppMessage);
        api.ChangePrefetchedMessages(_showable);
        Fetch(() =>
        {
            if (TellWhatHappened())
                return;
            // Whoever has ended the game in the middle of it hasn't read it.
            if (OpenMessage is { Length: > 0 } open)
            {
                if (IsInterstitialIdValid(open))
                    _sceneQueueHelper!.AddObjectToQueue(open);
                else
                    OpenMessage = "";
            }

            foreach (var section in _prefetchPlacementInterstitials)
                TriggerInAppMessage(GetPlacement(section));
        });
    }

    public InterstitialType GetInterstitialTypeForTemplate(string? templateId) => _interstitialTemplateTypes.GetInterstitialTypeForTemplate(templateId);

    public void TriggerInAppMessage(string placement)
    {
        Allow(Api?.GetInAppMessagesPlacementStatus(placement)?.Keys ?? Enumerable.Empty<string>());
        Api?.TriggerInAppMessage(placement);
    }

    public void ForceTriggerInAppMessage(string id) => Api?.ForceTriggerInAppMessage(id);

    public void ClearPendingMessages()
    {
        foreach (var message in _pendingMessages.Values)
            message.Drop();
        _pendingMessages.Clear();
        _pendingMessageImagesToFetch.Clear();
    }

    /// <summary>The player sees the message now. There is none for a while after this.</summary>
    public void HandleImpression(string id, string placement, UIScreenType screenType, string screenCategory, string screenSubcategory)
    {
        Api?.HandleImpression(id, placement, screenType, screenCategory, screenSubcategory);
        LeaveAlone(placement);
        ClearPendingMessages();
        OpenMessage = id;
    }

    public void HandleAction(string id, string placement, UIScreenType screenType, string screenCategory, string screenSubcategory, UIInteractionType interactionType, string interactionObject) =>
        Api?.HandleAction(id, placement, screenType, screenCategory, screenSubcategory, interactionType, interactionObject);

    /// <param name="onFetched">Isn't called when nobody answers.</param>
    void Fetch(Action onFetched)
    {
        // The SDK tells it on a thread of its own.
        Api!.OnInAppMessagesRetrieved(messages => MainThread.Post(() =>
        {
            Api.OnInAppMessagesRetrieved(null);
            Allow(messages.Select(static message => message.Id));
            onFetched();
        }));
        Api.FetchInAppMessages();
    }

    void OnTriggeredNewInAppMessage(string placement, InAppMessage? message)
    {
        _isAwaited = true;
        if (message == null)
            Debug.LogErrorFormat("Cannot process message as it is null for placement {0}", placement);
        else if (placement == "")
            Debug.LogErrorFormat("Cannot process message {0} as placement is empty", message.Id);
        else if (GetInterstitialTypeForTemplate(message.TemplateId) == InterstitialType.None)
        {
            Debug.LogErrorFormat("Cannot process message {0} as TemplateId ({1}) is invalid", message.Id, message.TemplateId!);
            GiveUp(message.Id);
            Api?.TriggerInAppMessage(placement);
        }
        else
            Await(new InterstitialMessage(placement, message));
    }

    void Await(InterstitialMessage message)
    {
        if (_pendingMessages.GetValueOrDefault(message.Placement) is { } replaced)
        {
            // An equal message has its picture already.
            if (replaced.Message == message.Message && replaced.FetchStatus != DataStatus.Error)
                return;
            replaced.Drop();
            _pendingMessageImagesToFetch.Remove(replaced);
        }

        message.LoadingStatusChangedEvent += OnLoadingStatusChanged;
        _pendingMessages[message.Placement] = message;
        _pendingMessageImagesToFetch.Add(message);
    }

    void OnLoadingStatusChanged(InterstitialMessage message)
    {
        if (message.FetchStatus != DataStatus.Error)
            return;
        GiveUp(message.Message.Id);
        if (_pendingMessages.GetValueOrDefault(message.Placement) == message)
            _pendingMessages.Remove(message.Placement);
    }

    bool IsAnyAvailable(string placement) => Available(placement) != null;

    /// <summary>The id of a message that can be shown there.</summary>
    static string? Available(string placement) =>
        Api?.GetInAppMessagesPlacementStatus(placement)?.FirstOrDefault(static message => message.Value.Contains(InAppMessageStatus.Available)).Key;

    void Allow(IEnumerable<string> ids) => _showable.UnionWith(ids.Except(_unshowable));

    void GiveUp(string id)
    {
        _unshowable.Add(id);
        _showable.Remove(id);
    }

    string GetPlacement(SectionID section) => _interstitialPlacements.GetPlacementForSectionId(section);
}
