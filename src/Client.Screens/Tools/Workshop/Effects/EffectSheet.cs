using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>
/// The pieces that effects are made of, each in a cell that bears its name. An exhibit is an object that is switched off, a unit high either way; what
/// ends by itself begins anew, and a tap has it do so at once.
/// </summary>
public sealed class EffectSheet : Behaviour
{
    const float Distance = 30;

    /// <summary>Cells are a little wider than high.</summary>
    const float Shape = 1.25f;

    [Stored] Camera _view;

    /// <summary>Hold the exhibits, one page after the other.</summary>
    [Stored] SceneObject[] _pages = [];
    [Stored] Toggle[] _tabs = [];

    /// <summary>Is copied for each exhibit.</summary>
    [Stored] SceneObject _cell;
    [Stored] float _spacing = 14;

    readonly List<Exhibit> _shown = [];

    protected override void OnCreated()
    {
        for (var i = 0; i < _tabs.Length; i++)
        {
            var page = _pages[i];
            _tabs[i].Changed.Add(isOn =>
            {
                if (isOn)
                    Show(page);
            });
        }
    }

    protected override void OnStarted()
    {
        Show(_pages[0]);

        // There is no server to ask for the lights of presses.
        var presses = UIManager.Initialized ? UIManager.Instance.InteractionEffectLoader : null;
        if (presses != null)
            StartRoutine(WaitForLoadedResource.LoadAndWait(presses.Resource, SceneObject, bootStrapLoad: true));
    }

    protected override void OnLateUpdate()
    {
        foreach (var exhibit in _shown)
        {
            Place(exhibit);
            if (exhibit.Copy == null)
                Begin(exhibit);
        }
    }

    void Show(SceneObject page)
    {
        foreach (var exhibit in _shown)
        {
            Destroy(exhibit.Place);
            Destroy(exhibit.Cell);
        }

        _shown.Clear();
        var exhibits = page.Transform.Children.Select(static child => child.SceneObject).ToList();
        var area = UiTransform!.Size;
        var columns = Math.Max(1, (int)MathF.Round(MathF.Sqrt(exhibits.Count * area.X / (area.Y * Shape))));
        var size = (area + new Vector2(_spacing)) / new Vector2(columns, MathF.Ceiling(exhibits.Count / (float)columns)) - new Vector2(_spacing);
        for (var i = 0; i < exhibits.Count; i++)
        {
            var cell = Instantiate(_cell, Transform);
            var place = (RectTransform)cell.Transform;
            place.AnchorMin = place.AnchorMax = place.Pivot = new Vector2(0, 1);
            place.SetSize(size);
            place.AnchoredPosition = new Vector2(i % columns, -(i / columns)) * (size + new Vector2(_spacing));
            cell.Name = exhibits[i].Name;
            cell.GetComponentInChildren<Label>(includeInactive: true)!.Text = exhibits[i].Name;
            cell.SetActive(true);

            var isOfUi = exhibits[i].Transform is RectTransform;
            var exhibit = new Exhibit(exhibits[i], cell, isOfUi ? cell.Find("inside")! : new SceneObject(exhibits[i].Name));
            cell.GetComponent<Button>()!.Clicked.Add(() => Begin(exhibit));
            _shown.Add(exhibit);
            Place(exhibit);
            Begin(exhibit);
        }
    }

    static void Begin(Exhibit exhibit)
    {
        if (exhibit.Copy != null)
            Destroy(exhibit.Copy);
        exhibit.Copy = Instantiate(exhibit.Original, exhibit.Place.Transform);
        exhibit.Copy.SetActive(true);
    }

    /// <summary>Puts it behind its cell, and as large.</summary>
    void Place(Exhibit exhibit)
    {
        if (exhibit.Place.Transform is RectTransform)
            return;

        var area = ((RectTransform)exhibit.Cell.Transform).ScreenRect;
        var (middle, edge) = (At(area.Center), At(area.Center + new Vector2(0, Math.Min(area.Height, area.Width / Shape) / 2)));
        exhibit.Place.Transform.Position = middle;
        exhibit.Place.Transform.LocalScale = new Vector3(Vector3.Distance(middle, edge));
    }

    Vector3 At(Vector2 point)
    {
        var ray = _view.ScreenRay(point);
        return ray.At(Distance / Vector3.Dot(ray.Direction, _view.Transform.Forward));
    }

    sealed class Exhibit(SceneObject original, SceneObject cell, SceneObject place)
    {
        public SceneObject Original { get; } = original;
        public SceneObject Cell { get; } = cell;
        public SceneObject Place { get; } = place;
        public SceneObject? Copy { get; set; }
    }
}
