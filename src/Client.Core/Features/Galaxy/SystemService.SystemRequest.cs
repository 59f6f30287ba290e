using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

public partial class SystemService
{
    [DataContract]
    public struct SystemRequest
    {
        [DataMember(Name = "system_id")] public long SystemId;
    }
}
