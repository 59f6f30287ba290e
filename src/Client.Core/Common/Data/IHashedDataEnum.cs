namespace Vantro.Client.Core;

/// <summary>Marks a data enumeration whose numbers are hashes of its names.</summary>
public interface IHashedDataEnum : IDataEnum
{
}
