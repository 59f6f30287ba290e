using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>Names a thing of the game in a request.</summary>
[DataContract]
public class EntityReferenceLong
{
    [DataMember(Name = "entity_id")] public long EntityId { get; set; }

    /// <summary>A key of <see cref="EntityReferenceType"/>.</summary>
    [DataMember(Name = "entity_type")] public string? EntityType { get; set; }
}

/// <inheritdoc cref="EntityReferenceLong"/>
[DataContract]
public class EntityReferenceString
{
    [DataMember(Name = "entity_id")] public string? EntityId { get; set; }

    /// <inheritdoc cref="EntityReferenceLong.EntityType"/>
    [DataMember(Name = "entity_type")] public string? EntityType { get; set; }
}
