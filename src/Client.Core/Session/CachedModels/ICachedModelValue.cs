namespace Vantro.OrvexServer.Models;

public interface ICachedModelValue;

public interface ICachedModelValue<out TValue> : ICachedModelValue
{
    /// <summary>Reads the bytes anew.</summary>
    TValue ParseModel();

    /// <param name="withReferences">Linked with the values that it depends on.</param>
    TValue GetModelInstance(bool withReferences);
}
