namespace Vantro.Engine.Ui;

public enum ImageKind
{
    /// <summary>The picture is stretched as a whole.</summary>
    Simple,

    /// <summary>Only the middle is stretched; edges and corners keep their size.</summary>
    Sliced,

    /// <summary>The picture is repeated.</summary>
    Tiled,

    /// <summary>Only a part is shown, as by a progress bar.</summary>
    Filled,
}
