namespace Vantro.Client.Core;

/// <summary>A group of a sorted list, with the label that stands above it.</summary>
public interface IGroupingData
{
    int SortingOrder { get; }
    IdRefs? IdRefs { get; }
    object[]? LocaParams { get; }

    bool ContainsElement(object? element);
}
