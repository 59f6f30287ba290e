using System;

namespace Vantro.Client.UI;

/// <summary>Hears of clicks on the views of things that can be selected.</summary>
public interface ICarouselSelectHandler
{
    /// <summary>Tells the index and the item.</summary>
    event Action<int, object?> SelectedElementChangedEvent;

    void RequestSelect(Component element, bool simulated);
    void RequestSelect(int index, bool simulated);
    bool IsIndexSelected(int index);

    /// <summary>The second button of an item was pressed.</summary>
    void ElementAction(int index);
}
