namespace Vantro.Client.UI;

/// <summary>Knows the templates of a list's headers. The screen that fills the list may be one.</summary>
public interface ISmartScrollerPrefabProvider
{
    bool UsesHeaders { get; }
    bool HasMultipleHeaderPrefabs { get; }

    RectTransform? GetPrefabForHeader(int index, object? data);
}
