namespace Vantro.Client.Core;

/// <summary>Marks a set of members of a data enumeration, one bit for each position.</summary>
public interface IDataEnumMask<T> where T : IDataEnum
{
}
