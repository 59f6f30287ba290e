using System.Collections;

namespace Vantro.Orvex.Chat;

// Page by page back to the first line.
public partial class ChatMessageListLocalViewController
{
    /// <summary>Seconds for which who has pulled the list sees that something comes of it.</summary>
    const float ShortestWait = 0.5f;

    void OnRefresh(bool isPulled)
    {
        if (isPulled || !_hasAllHistory)
            PullHistory(false, isPulled ? ShortestWait : 0);
    }

    void PullHistory(bool firstTime, float shortestWait = 0)
    {
        if (_gatheringHistory)
            return;

        _gatheringHistory = true;
        var channel = _channel;
        if (!firstTime)
            GameEvents.UI_CHAT_ON_HISTORY_REQUESTED.Post();
        if (!firstTime || _orderedMessageList.Count == 0)
            _messageList.SetLoadingIndicator(true, LoadErrorState.Loading);

        Chat.GetMessageHistory(channel, _oldestReceived, NumberOfMessagesOnHistoryPull, new CallbackContainer<ChatHistoryResponse>(response =>
        {
            if (channel == _channel && IsActiveAndEnabled)
                StartRoutine(OnHistoryReceived(response, shortestWait));
        }, _ =>
        {
            if (channel == _channel)
                OnHistoryFail();
        }, CallbackErrorHandling.Ignore), CanvasContext.Category == ChatChannelCategory.Alliance);
    }

    IEnumerator OnHistoryReceived(ChatHistoryResponse response, float wait)
    {
        if (wait > 0)
            yield return wait;
        if (response.ChannelID != _channel)
            yield break;

        _gatheringHistory = false;
        _messageList.SetLoadingIndicator(false, LoadErrorState.Loading);
        (response.Messages.Count > 0 ? GameEvents.UI_CHAT_ON_HISTORY_RECEIVED : GameEvents.UI_CHAT_ON_NO_HISTORY).Post();
        response.Messages.ForEach(ProcessMessage);
        _hasAllHistory = response.Oldest == null;
        _oldestReceived = response.Oldest ?? _oldestReceived;
        if (IsQuiet)
            _fullScreenChat.MessageProcessed(null, _orderedMessageList);

        // All of it was written by muted players, or doesn't fill the window, or its end has come into sight meanwhile.
        UiLayout.Settle();
        if (!_hasAllHistory && (response.Messages.Count == 0 || HiddenHeight <= 0 || _scrollRectRefresher.IsNearTop))
            PullHistory(true);
    }

    void OnHistoryFail()
    {
        GameEvents.UI_CHAT_ON_HISTORY_ERROR.Post();
        _gatheringHistory = false;
        _messageList.SetLoadingIndicator(true, LoadErrorState.Error);
    }
}
