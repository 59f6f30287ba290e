/*
 * Shows one suggested word as a button and reports a click with its index and text. Changes of the
 * context redraw it through HandleReactiveInt.
 */
namespace Vantro.Client.UI;

public class TextSuggestionButtonWidget : Widget<TextSuggestionButtonWidgetContext>
{
    [Stored] CanvasGroup _canvasGroup;
    [Stored] Button _button;
    [Stored] Label _textLabel;

    protected override void OnDidBindContext()
    {
        OnClick(_button, OnClicked);
        Show();
    }

    protected override void OnAboutToReleaseContext()
    {
        m_context.OnButtonPressed = null;
    }

    protected override void HandleReactiveInt(int dirtyFlags) => Show();

    void Show()
    {
        _textLabel.Text = m_context.ButtonLabel;
        _button.Interactable = m_context.Enabled;
        // A disabled button turns invisible but stays active, so its object is not switched off.
        _canvasGroup.Alpha = m_context.Enabled ? 1 : 0;
    }

    void OnClicked() => m_context?.OnButtonPressed?.Invoke(m_context.Index, _textLabel.Text);
}
