namespace Vantro.Client.Core;

/// <summary>Marks a value type that serves as an enumeration for content: each of its members has a number, a key that files write, and a position.</summary>
public interface IDataEnum
{
}
