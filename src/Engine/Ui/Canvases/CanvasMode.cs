namespace Vantro.Engine.Ui;

public enum CanvasMode
{
    /// <summary>Over everything else.</summary>
    Overlay,

    /// <summary>Drawn by a camera, with its effects. Its elements lie in pixels of the screen all the same.</summary>
    Camera,
}
