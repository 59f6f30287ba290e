namespace Vantro.Engine.Desktop.Ui;

/// <summary>Vertices that go to the card in one call.</summary>
/// <param name="Texture">None for the atlas and what needs no texture.</param>
internal readonly record struct UiRun(int First, int Count, Texture? Texture, Material? Material);
