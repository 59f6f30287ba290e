/*
 * Defines the bodies for sending a message and joining channels; the attribute names are the keys
 * sent, so those strings must stay as the server expects them.
 */
using System.Runtime.Serialization;

namespace Vantro.OrvexPlatform.Services;

// What the bodies of the requests say.
public partial class ChatService
{
    [DataContract]
    sealed class SendMessageRequest
    {
        [DataMember(Name = "chn")] public string ChannelID = "";
        [DataMember(Name = "txt")] public string MessageText = "";
        [DataMember(Name = "cno")] public int ClientMessageNumber;
    }

    [DataContract]
    sealed class JoinChannelRequest
    {
        [DataMember(Name = "channels")] public string[] Channels = [];
    }
}
