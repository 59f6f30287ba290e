using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Services;

// The last words of a channel, without opening it.
public partial class ChatService
{
    public const int PreviewMessagesCount = 2;

    readonly Dictionary<string, GetPreviewMessagesCall> _previews = new();

    /// <summary>Gets the last two messages, the older one first. What this device doesn't know, the server is asked for.</summary>
    public void GetPreviewMessages(string channelID, Action<IReadOnlyList<Message>> callback)
    {
        if (string.IsNullOrEmpty(channelID) || callback == null)
            return;
        if (!_previews.TryGetValue(channelID, out var call))
            _previews.Add(channelID, call = new GetPreviewMessagesCall(this, channelID));
        call.Invoke(callback);
    }

    /// <summary>Whoever asks while an answer is on its way gets it, too.</summary>
    sealed class GetPreviewMessagesCall(ChatService chat, string channel)
    {
        Action<IReadOnlyList<Message>>? _callbacks;
        IReadOnlyList<Message>? _result;
        long _time;

        public void Invoke(Action<IReadOnlyList<Message>> callback)
        {
            var isUnderWay = _callbacks != null;
            _callbacks += callback;
            if (isUnderWay)
                return;

            var time = chat.GetChannelLastModifiedDate(channel);
            if (_result != null && _time >= time)
            {
                Publish(_result);
                return;
            }

            _time = time;
            var known = chat.GetLastMessages(channel).TakeLast(PreviewMessagesCount).ToList();
            if (known.Count == PreviewMessagesCount)
            {
                Publish(known);
                return;
            }

            // The last ones may be of somebody who is muted. The player's own last line may be among the older ones: by the server's clock it was said before ours says so.
            chat.GetMessageHistory(channel, known.FirstOrDefault(), LocalCacheSize, new CallbackContainer<Message[]>(
                older => Publish([.. older.Where(message => !known.Exists(other => other.MessageId == message.MessageId)), .. known]), _ => Publish(known)));
        }

        void Publish(IReadOnlyList<Message> lines)
        {
            var result = _result = [.. lines.Where(message => !chat._mutedPlayerIDs.Contains(message.SenderId)).TakeLast(PreviewMessagesCount)];
            var callbacks = _callbacks;
            _callbacks = null;
            callbacks?.Invoke(result);
        }
    }
}
