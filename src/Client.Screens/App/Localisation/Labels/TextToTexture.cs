using System;
using System.Collections;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Writes the text of a label into a picture of its own.</summary>
public static class TextToTexture
{
    /// <summary>A routine: the text is drawn together with the frames that come.</summary>
    /// <param name="textureSize">The picture's width in pixels, without the padding.</param>
    /// <param name="padding">Room above and below the text, in the label's units.</param>
    /// <param name="onWritten">Gets the picture, which is the caller's, and the size that it stands for; null and 0 for no text.</param>
    public static IEnumerator WriteText(Label label, float textureSize, float padding, Action<Texture?, Vector2> onWritten)
    {
        var preferred = label.PreferredSize();
        var (width, height) = ((int)preferred.X, (int)preferred.Y);
        if (width <= 0 || height <= 0 || GraphicsDevice.Current == null)
        {
            onWritten(null, Vector2.Zero);
            yield break;
        }

        var size = new Vector2(width + padding * width / height, height + padding);
        var scale = textureSize / size.X;
        using var stage = new Stage(label, MathUtils.Round(textureSize), MathUtils.Round(size.Y * scale), scale);
        // The layout of one frame is drawn at its end.
        yield return null;
        yield return null;
        onWritten(MathUtils.WriteTexture(stage.Picture), size);
    }

    /// <summary>A camera that sees nothing but a copy of the text.</summary>
    sealed class Stage : IDisposable
    {
        readonly SceneObject _root = new("temp_camera");
        readonly SceneObject _canvas = new("text", ui: true);

        public Stage(Label original, int width, int height, float scale)
        {
            Picture = new RenderTexture(width, height);
            var camera = _root.AddComponent<Camera>();
            (camera.CullingMask, camera.Clear, camera.Background, camera.Target) = (0, CameraClear.Color, Color.Black, Picture);

            var canvas = _canvas.AddComponent<Canvas>();
            (canvas.Mode, canvas.Camera, canvas.Raycasts) = (CanvasMode.Camera, camera, false);
            canvas.Fit();
            var text = new SceneObject("label", ui: true);
            text.Transform.SetParent(_canvas.Transform);
            var place = (RectTransform)text.Transform;
            place.AnchorMin = place.AnchorMax = place.Pivot = Vector2.Zero;
            place.SizeDelta = new Vector2(width, height);

            var label = text.AddComponent<Label>();
            (label.Text, label.Font, label.FontStyle, label.RichText) = (original.Text, original.Font, original.FontStyle, original.RichText);
            (label.Size, label.LetterSpacing, label.Color) = (original.Size * scale, original.LetterSpacing, original.Color);
            (label.Align, label.VerticalAlign, label.Wrap, label.RaycastTarget) = (TextAlignment.Center, VerticalAlignment.Middle, false, false);
        }

        public RenderTexture Picture { get; }

        public void Dispose()
        {
            EngineObject.Destroy(_canvas);
            EngineObject.Destroy(_root);
            EngineObject.Destroy(Picture);
        }
    }
}
