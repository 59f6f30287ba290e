/*
 * Steps through an indexed list with two buttons. A click writes the new index into the context,
 * whose change event comes back to IndexChangedEventHandler and switches the buttons. The event is
 * heard while a context is bound, the clicks only while the view is shown.
 */
namespace Vantro.Orvex.UI;

/// <summary>Two buttons that go to the element before and the one after. Beyond an end comes the other one.</summary>
public class ElementSelectorViewController : ViewController<IIndexed>
{
    [Stored] Button _decrementButton;
    [Stored] Button _incrementButton;

    /// <summary>The buttons stay on at the ends.</summary>
    [Stored] bool _cycle = true;

    public void Decrement()
    {
        // Set before the index, because writing the index raises the event and listeners may read
        // the direction.
        m_context.LastMovementWasToIncrement = false;
        m_context.CurrentIndex = m_context.CurrentIndex > 0 ? m_context.CurrentIndex - 1 : m_context.ListCount - 1;
    }

    public void Increment()
    {
        m_context.LastMovementWasToIncrement = true;
        // With 5 elements, 3 goes to 4, and 4 goes to 0.
        m_context.CurrentIndex = m_context.CurrentIndex + 1 < m_context.ListCount ? m_context.CurrentIndex + 1 : 0;
    }

    public void IndexChangedEventHandler(int index)
    {
        var hasChoice = m_context.ListCount > 1;
        // Without cycling, only the switched-off button stops a step past the end; the step
        // methods themselves wrap around.
        if (_cycle)
            SwitchButtons(hasChoice, hasChoice);
        else
            SwitchButtons(index > 0, index < m_context.ListCount - 1);
    }

    protected override void AboutToShow()
    {
        // Removes first, so that showing twice in a row does not make one click count twice.
        RemoveHandlers();
        _decrementButton.Clicked.Add(Decrement);
        _incrementButton.Clicked.Add(Increment);
    }

    protected override void AboutToHide() => RemoveHandlers();

    protected override void OnDidBindCanvasContext() => m_context.IndexChangedEvent += IndexChangedEventHandler;

    protected override void OnAboutToReleaseCanvasContext() => m_context.IndexChangedEvent -= IndexChangedEventHandler;

    void SwitchButtons(bool decrement, bool increment)
    {
        _decrementButton.Interactable = decrement;
        _incrementButton.Interactable = increment;
    }

    void RemoveHandlers()
    {
        _decrementButton.Clicked.Remove(Decrement);
        _incrementButton.Clicked.Remove(Increment);
    }
}
