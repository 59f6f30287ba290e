/*
 * Body of the requests that subscribe to channels or unsubscribe from them, with the list under
 * "channels".
 */
using System.Collections.Generic;
using System.Runtime.Serialization;

namespace Vantro.Networking.RTC;

[DataContract]
public struct RTCSubscriptionRequest
{
    [DataMember(Name = "channels")] public IList<string> Channels;
}
