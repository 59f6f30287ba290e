/*
 * Stands between the provider, which holds and chooses messages, and those who show them. Init
 * must come first: it restores what was stored, sets up the poller and asks for messages at once.
 * After that, FetchInAppMessages offers the poller a turn, and Poll asks only if polling hasn't
 * been stopped. Impressions and presses are looked up by id, and those of unknown messages are
 * dropped without a report. A change of player swaps the messages in memory and asks anew.
 */
using System;
using Halvane.InAppMessaging.Provider;

namespace Halvane.InAppMessaging;

public class InAppMessagingService : IInAppMessagingService
{
    const int defaultMinutesPoller = 3;

    readonly IInAppMessageProvider _inAppMessageProvider;
    readonly IFrequencyService _frequencyService;
    readonly IAtomicReference<IClockProvider> _clockProvider;

    /// <summary>
    /// Null until Init, so FetchInAppMessages does nothing before then, while a forced fetch goes
    /// straight to the provider.
    /// </summary>
    ThrottledAction? _poller;
    bool _isPollerActionRunning = true;
    TimeSpan _refreshTimeSpan;
    /// <summary>
    /// The player whose messages are loaded, compared in OnUserIdChanged to tell a real change from
    /// a repeated sign-in.
    /// </summary>
    string? _player;

    public InAppMessagingService(
        IInAppMessageProvider inAppMessageProvider, IFrequencyService frequencyService, IAtomicReference<IClockProvider> clockProvider, UserIdProvider userIdProvider)
    {
        (_inAppMessageProvider, _frequencyService, _clockProvider, _player) = (inAppMessageProvider, frequencyService, clockProvider, userIdProvider.UserId);
        // _player is already filled at this point, so an event that repeats the current id changes
        // nothing.
        userIdProvider.OnUserIdChanged += OnUserIdChanged;
    }

    public void Init()
    {
        _inAppMessageProvider.Init();
        // Set to 3 minutes whatever was there before, so a call to ChangePollerTimer has to come
        // after Init to last.
        _refreshTimeSpan = TimeSpan.FromMinutes(defaultMinutesPoller);
        _poller = new ThrottledAction(Poll, _refreshTimeSpan, _clockProvider, initializeLastRun: true);
        ForceFetchInAppMessages();
    }

    public void HandleImpression(string id, string placement, UIScreenType screenType, string screenCategory, string screenSubcategory, string? previousScreenId, string? previousScreenName,
        string? flowName, int? flowOrder, string? screenContent)
    {
        if (_inAppMessageProvider.GetById(id) is not { } message)
            return;

        // Counted before it is stored, so that the stored numbers include this impression.
        _frequencyService.AddImpression(message);
        _inAppMessageProvider.StoreStats(message);
        Track(message, placement, screenType, screenCategory, screenSubcategory, UIInteractionType.Load, id, previousScreenId, previousScreenName, UIInteractionObjectCategory.Display,
            flowName, flowOrder, screenContent);
    }

    public void HandleAction(string id, string placement, UIScreenType screenType, string screenCategory, string screenSubcategory, UIInteractionType interactionType, string interactionObject,
        string? previousScreenId, string? previousScreenName, UIInteractionObjectCategory? interactionObjectCategory, string? flowName, int? flowOrder, string? screenContent)
    {
        // A press is only reported; it doesn't count for the caps, which HandleImpression alone
        // feeds.
        if (_inAppMessageProvider.GetById(id) is { } message)
        {
            Track(message, placement, screenType, screenCategory, screenSubcategory, interactionType, interactionObject, previousScreenId, previousScreenName, interactionObjectCategory,
                flowName, flowOrder, screenContent);
        }
    }

    /// <summary>
    /// An unknown id passes null on, which the provider's signature allows.
    /// </summary>
    public void DeleteMessage(string messageId) => _inAppMessageProvider.DeleteMessage(_inAppMessageProvider.GetById(messageId));

    public InAppMessage? GetInAppMessage(string placement) => _inAppMessageProvider.GetActiveByPlacement(placement);

    public void ChangePollerTimer(int minutes)
    {
        // An unchanged interval leaves the throttle alone. With 3 minutes running, 3 returns here
        // and 5 goes on to SetCooldown.
        if (TimeSpan.FromMinutes(minutes) is var interval && interval == _refreshTimeSpan)
            return;

        _refreshTimeSpan = interval;
        _poller?.SetCooldown(interval);
    }

    public void FetchInAppMessages() => _poller?.UpdateIfNeeded(forceUpdate: false);

    public void ForceFetchInAppMessages() => _inAppMessageProvider.FetchInAppMessages();

    /// <summary>Stops the questions; the rhythm goes on.</summary>
    public void StopPoller() => _isPollerActionRunning = false;

    public void StartPoller() => _isPollerActionRunning = true;

    void Poll()
    {
        // While stopped, a due turn passes without a question. StartPoller asks nothing itself, so
        // the next question waits for the next due turn.
        if (_isPollerActionRunning)
            ForceFetchInAppMessages();
    }

    /// <summary>Each sign-in says who it is, also when it is the same one as before.</summary>
    void OnUserIdChanged(string? userId)
    {
        if (_player == userId)
            return;

        _player = userId;
        // The order matters: memory is emptied of the old player's messages first, then filled
        // from the disk, which false leaves as it is, and only then is the server asked.
        _inAppMessageProvider.Reset(flushDiskCache: false);
        _inAppMessageProvider.Restore();
        ForceFetchInAppMessages();
    }

    /// <summary>
    /// Reports under the message's own id and name. Without an analytics API the report is dropped
    /// and the caller goes on.
    /// </summary>
    static void Track(InAppMessage message, string placement, UIScreenType screenType, string screenCategory, string screenSubcategory, UIInteractionType interactionType,
        string interactionObject, string? previousScreenId, string? previousScreenName, UIInteractionObjectCategory? interactionObjectCategory, string? flowName,
        int? flowOrder, string? screenContent) =>
        AnalyticsPackage.AnalyticsEventApi?.TrackUI(message.Id, message.Name, screenType, screenCategory, screenSubcategory, interactionType, interactionObject, previousScreenId, previousScreenName,
            placement, interactionObjectCategory, flowName, flowOrder, screenContent);
}
