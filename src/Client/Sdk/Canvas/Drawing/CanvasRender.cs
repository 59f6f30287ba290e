using System.Numerics;
using UiCanvas = Vantro.Engine.Ui.Canvas;

namespace Halvane.Canvas;

public class CanvasRender : ICanvasRender
{
    /// <summary>Lies over all screens, and below what tells of errors.</summary>
    const string Layer = "Dialog";

    static readonly Vector2 Resolution = new(1280, 720);

    SceneObject? _canvas;

    public bool IsOpen => _canvas != null;

    public SceneObject GetCanvas(int sortOrder)
    {
        if (_canvas != null)
            return _canvas;

        _canvas = new SceneObject("JorumiCanvas", ui: true);
        _canvas.KeepAcrossScenes();
        var canvas = _canvas.AddComponent<UiCanvas>();
        (canvas.SortingLayer, canvas.SortingOrder) = (Layer, sortOrder);
        var scaler = _canvas.AddComponent<CanvasScaler>();
        (scaler.Fit, scaler.Match) = (ScaleMatch.Blend, 0.5f);
        scaler.ReferenceResolution = Screen.Width > Screen.Height ? Resolution : new Vector2(Resolution.Y, Resolution.X);
        _canvas.AddComponent<CanvasBackKey>();
        return _canvas;
    }

    public void DeleteCanvas()
    {
        EngineObject.Destroy(_canvas);
        _canvas = null;
    }
}
