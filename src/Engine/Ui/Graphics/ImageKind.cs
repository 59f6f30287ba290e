namespace Vantro.Engine.Ui;

public enum ImageKind
{
    /// <summary>Stretched as a whole.</summary>
    Simple,

    /// <summary>Only the middle is stretched; edges and corners keep their size.</summary>
    Sliced,

    /// <summary>Repeated.</summary>
    Tiled,

    /// <summary>Only a part is shown, as by a progress bar.</summary>
    Filled,
}
