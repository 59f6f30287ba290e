using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Models;

/// <summary>A player, an alliance or something of theirs, as requests name it.</summary>
[DataContract]
public class EntityReferenceLong
{
    [DataMember(Name = "entity_id")] public long EntityId;
    [DataMember(Name = "entity_type")] public string EntityType;
}
