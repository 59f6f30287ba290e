namespace Vantro.Engine.Desktop.Ui;

/// <summary>Vertices that go to the card in one call.</summary>
internal readonly record struct UiRun(UiRunKind Kind, int First, int Count, Texture? Texture, Material? Material);
