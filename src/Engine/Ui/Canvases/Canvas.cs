using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>
/// Draws the elements below it. The topmost canvas covers the screen; one inside of it can take a place of its own in the order.
/// </summary>
[ExecutionOrder(-1000)]
public sealed class Canvas : Behaviour
{
    private static readonly List<Canvas> Running = [];
    [Stored] private CanvasMode mode;
    [Stored(Optional = true)] private Camera? camera;
    [Stored] private string sortingLayer = SortingLayers.Default;
    [Stored] private int sortingOrder;
    [Stored] private bool overrideSorting;
    [Stored] private bool raycasts = true;
    private float scaleFactor = 1;

    public static IReadOnlyList<Canvas> All => Running;

    public CanvasMode Mode { get => Root.mode; set => Set(ref mode, value); }

    /// <summary>The camera that draws a canvas of <see cref="CanvasMode.Camera"/>.</summary>
    public Camera? Camera
    {
        get => Root.camera;
        set
        {
            Set(ref camera, value);
            Fit();
        }
    }

    /// <summary>One of <see cref="SortingLayers"/>. Inner canvases have that of the outer one unless they sort themselves.</summary>
    public string SortingLayer { get => Base is { } outer ? outer.SortingLayer : Sorter.sortingLayer; set => Set(ref sortingLayer, value); }

    /// <summary>Higher ones lie in front, within a layer.</summary>
    public int SortingOrder { get => (Base is { } outer ? outer.SortingOrder : 0) + Sorter.sortingOrder; set => Set(ref sortingOrder, value); }

    /// <summary>Takes an inner canvas out of the outer one's order, and out of the masks around it.</summary>
    public bool OverrideSorting { get => overrideSorting; set => Set(ref overrideSorting, value); }

    /// <summary>Whether pointers find its elements.</summary>
    public bool Raycasts { get => raycasts; set => raycasts = value; }

    /// <summary>The next canvas above.</summary>
    public Canvas? Parent => Transform.Parent is null ? null : Above(Transform.Parent);

    public Canvas Root => Parent is { } parent ? parent.Root : this;

    public bool IsRoot => Parent is null;

    /// <summary>Pixels of the screen for a unit of the canvas.</summary>
    public float ScaleFactor => Root.scaleFactor;

    /// <summary>The canvas whose layer and order count.</summary>
    internal Canvas Sorter => overrideSorting || Parent is not { } parent ? this : parent.Sorter;

    /// <summary>An inner canvas that sorts itself without a layer of its own counts from the place of the outer one.</summary>
    private Canvas? Base => Sorter.sortingLayer.Length == 0 ? Sorter.Parent : null;

    /// <summary>The nearest running canvas at or above a place, or null.</summary>
    public static Canvas? Above(Transform? at)
    {
        for (; at is not null; at = at.Parent)
        {
            if (at.SceneObject.GetComponent<Canvas>() is { Enabled: true, IsDestroyed: false } canvas)
            {
                return canvas;
            }
        }

        return null;
    }

    /// <summary>
    /// Gives the topmost canvas the size of the screen. Runs by itself when the screen or the scaler changes. Where one reads from the right it is a
    /// mirror: rows begin at the right, bars fill from there, and only what has to be read turns back in its own place.
    /// </summary>
    public void Fit()
    {
        if (!IsRoot || UiTransform is not { } area)
        {
            return;
        }

        // A canvas that is drawn into a texture is as large as that.
        var texture = Camera is { Target: not null } off ? off : null;
        var screen = texture?.PixelRect.Size ?? Screen.Size;
        scaleFactor = GetComponent<CanvasScaler>() is { Enabled: true } scaler ? scaler.FactorFor(screen) : 1;
        area.AnchorMin = area.AnchorMax = area.Pivot = new Vector2(0.5f);
        area.LocalScale = new Vector3(texture is null ? scaleFactor * Fonts.Side : scaleFactor, scaleFactor, 1);
        area.SizeDelta = screen / scaleFactor;
        area.Position = new Vector3(screen / 2, 0);
    }

    protected override void OnEnabled()
    {
        Running.Add(this);
        Screen.Resized += Fit;
        Fit();
        TellBelow();
    }

    protected override void OnDisabled()
    {
        Running.Remove(this);
        Screen.Resized -= Fit;
        TellBelow();
    }

    protected override void OnParentChanged()
    {
        Fit();
        TellBelow();
    }

    private void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            TellBelow();
        }
    }

    private void TellBelow()
    {
        CanvasTree.MarkReordered();
        Transform.TellAll(Hooks.CanvasChanged);
    }
}
