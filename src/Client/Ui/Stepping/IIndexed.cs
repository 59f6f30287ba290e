using System;

namespace Vantro.Orvex.UI;

/// <summary>The context of a screen that goes through a list one by one.</summary>
public interface IIndexed
{
    /// <summary>Raised by writing <see cref="CurrentIndex"/>.</summary>
    event Action<int> IndexChangedEvent;

    int CurrentIndex { get; set; }
    bool LastMovementWasToIncrement { get; set; }
    int ListCount { get; }
}
