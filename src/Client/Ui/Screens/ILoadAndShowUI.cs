namespace Vantro.Client.UI;

/// <summary>Opens a screen whose template may still have to be loaded.</summary>
public interface ILoadAndShowUI
{
    CanvasController? Controller { get; }
    AssetBundleResource Resource { get; }
    bool IsLoaded { get; }
    bool InProgress { get; }
    bool IsShownOrShowing { get; }

    void Load();
    void Show();
    void Hide();
    void LoadAndShow();
    void LoadAndShowWithContext(object? dataContext);
}
