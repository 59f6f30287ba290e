namespace Halvane.Canvas;

/// <summary>The one canvas on which all layouts are drawn.</summary>
public interface ICanvasRender
{
    bool IsOpen { get; }

    /// <summary>Makes it when there is none.</summary>
    SceneObject GetCanvas(int sortOrder);

    /// <summary>Deletes it with all that is on it.</summary>
    void DeleteCanvas();
}
