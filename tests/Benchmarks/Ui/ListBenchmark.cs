/*
 * Sets up the client's "Lists" scene without a window, leaves only its long column, and pairs it
 * with an Avalonia list of as many rows in a view of the same size. Contests is an iterator: the
 * scene, the loop and the painters live while the caller uses the contest, and are cleared away
 * when it asks for the next one. Each Scroll moves its list by the same way and starts again at
 * the top when the end is near.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Tools;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Desktop.Ui;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;
using Vantro.Game;

namespace Orvex.Benchmarks.Ui;

/// <summary>
/// Runs through 100,000 rows, three and a bit of them a frame: a whole frame of ours, and the layout of a virtualised list box. Nothing
/// is drawn; both shape their texts.
/// </summary>
public sealed class ListBenchmark : IBenchmark
{
    private const int Rows = 100_000;
    /// <summary>
    /// With rows 72 high this is 237 / 72, about 3.3 rows a frame, so the rows rarely stop at the
    /// same edge twice running.
    /// </summary>
    private const float Way = 237;

    private readonly List<Label> _labels = [];
    private float _ourPlace;
    /// <summary>
    /// Adding up the lengths makes sure each label's layout is really asked for.
    /// </summary>
    private long _glyphs;
    private double _otherPlace;

    public IEnumerable<Contest> Contests()
    {
        using var painters = UiPainters.FromFolder(Path.Combine(AppInfo.PackageFolder, "content"))!;
        // Set before the scene opens, so that its labels are laid out with the real fonts from the
        // start.
        Fonts.Layouter = new TextLayouter(painters.Shaper) { SpriteAspect = painters.AspectOf };
        Screen.SetSize(1920, 1080);
        AssetLibrary.OpenPackage(ClientCode.Assemblies);
        ClientSettings.Provide("http://127.0.0.1:9", "key");
        Loop.Begin();
        FirstScene.Open("Lists");
        Loop.Step(1 / 60f);
        // Only the column stays.
        foreach (string name in new[] { "sun", "space", "sounds", "controls", "cards" })
            EngineObject.Destroy(Scenes.FindAll<Transform>().First(o => o.Name == name).SceneObject);
        // One second of frames, in which the scene settles after the removals.
        for (int i = 0; i < 60; i++)
            Loop.Step(1 / 60f);

        var view = (RectTransform)Scenes.FindAll<Transform>().First(o => o.Name == "viewport");
        var content = (RectTransform)view.SceneObject.Find("content")!.Transform;
        var other = new AvaloniaList([.. Enumerable.Range(0, Rows).Select(ListedShip.Number)], view.Size.X, view.Size.Y);
        yield return new Contest("scrolling 100,000 rows by three a frame", () => Scroll(content, view), () => Scroll(other));
        Loop.End();
        Hub.Forget();
        // The painters are disposed when this iterator ends, so the static layouter must not keep
        // their shaper.
        Fonts.Layouter = new TextLayouter(new FixedWidthShaper());
    }

    private void Scroll(RectTransform content, RectTransform view)
    {
        // With content of 1,000 and a view of 300 the limit is 700: from 237 it goes to 474, but
        // 711 would pass the limit, so it starts again at 0.
        _ourPlace = _ourPlace + Way < content.Size.Y - view.Size.Y ? _ourPlace + Way : 0;
        content.AnchoredPosition = new System.Numerics.Vector2(0, _ourPlace);
        Loop.Step(1 / 60f);
        // Ours would shape some texts only when they are drawn.
        _labels.Clear();
        content.SceneObject.GetComponentsInChildren(_labels);
        foreach (var label in _labels)
            _glyphs += label.Layout.Text.Length;
    }

    private void Scroll(AvaloniaList list)
    {
        _otherPlace = _otherPlace + Way < list.Length ? _otherPlace + Way : 0;
        list.ScrollTo(_otherPlace);
    }
}
