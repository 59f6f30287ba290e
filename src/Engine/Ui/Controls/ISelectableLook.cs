namespace Vantro.Engine.Ui;

/// <summary>A component that shows the state of the control on its object.</summary>
public interface ISelectableLook
{
    /// <param name="instant">Without a transition, as when the control has only just appeared.</param>
    void Show(SelectableState state, bool instant);
}
