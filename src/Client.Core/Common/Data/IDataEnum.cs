namespace Vantro.Client.Core
{
    /// <summary>Marks a value type that pairs each of its numbers with a key and a position.</summary>
    public interface IDataEnum
    {
    }
}
