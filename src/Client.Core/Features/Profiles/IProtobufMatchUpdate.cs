namespace Vantro.OrvexServer.Models;

/// <summary>A message that a newer one about the same thing can be merged into.</summary>
public interface IProtobufMatchUpdate
{
    bool IsUpdateable(IProtobufMatchUpdate other);
}

public interface IProtobufMatchUpdate<out T> : IProtobufMatchUpdate
{
    /// <summary>What caches keep it under.</summary>
    T MapID { get; }
}
