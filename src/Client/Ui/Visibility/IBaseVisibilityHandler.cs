namespace Vantro.Client.UI;

/// <summary>Something that can be shown and hidden, with its animation or at once.</summary>
public interface IBaseVisibilityHandler
{
    void Show();
    void Show(bool instant);
    void Hide();
    void Hide(bool instant);
}
