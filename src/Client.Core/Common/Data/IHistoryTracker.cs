namespace Vantro.Client.Core;

/// <summary>Remembers what it was before its last change, so that a view can glide from there.</summary>
public interface IHistoryTracker<out T>
{
    T PreviousValues { get; }
}
