namespace Vantro.Engine.Desktop.Ui;

internal enum UiRunKind
{
    /// <summary>Draws letters, icons and shapes.</summary>
    Shapes,

    /// <summary>Pictures that turn or grow: they lie between the pixels and have to be smoothed.</summary>
    Moving,

    /// <summary>Draws colour alone.</summary>
    Plain,

    /// <summary>A texture or a material of its own.</summary>
    Picture,
}
