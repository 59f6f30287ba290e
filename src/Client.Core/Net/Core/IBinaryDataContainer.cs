namespace Vantro.Networking.Core;

/// <summary>Takes the typed records of protobuf replies for the service that registered it.</summary>
public interface IBinaryDataContainer<Entity, EntityType>
{
    /// <summary>Asked before parsing: whether texts must be fetched first.</summary>
    bool RequireDynamicTranslation(Entity entityGroup, bool isPlayerData) => false;

    void ParseBinaryObject(Entity entityGroup, bool isPlayerData);

    /// <summary>All records of the reply were parsed, this type among them.</summary>
    void HandleResponseData(EntityType type)
    {
    }
}
