using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>Shows one of several things at a time, with what it is called and what there is to see. One with cameras is seen through those.</summary>
public sealed class ShowSheet : Behaviour
{
    [Stored] Transform _shows;
    [Stored] Camera _camera;
    [Stored] Label _title;
    [Stored] Label _words;

    /// <summary>Copied for each show.</summary>
    [Stored] SceneObject _button;

    List<Show> _all = [];

    protected override void OnCreated()
    {
        _all = _shows.GetComponentsInChildren<Show>(includeInactive: true);
        foreach (var show in _all)
        {
            var button = Instantiate(_button, _button.Transform.Parent);
            button.Name = show.Name;
            button.GetComponentInChildren<Label>(includeInactive: true)!.Text = show.Name.ToUpperInvariant();
            button.GetComponent<Button>()!.Clicked.Add(() => Choose(show));
            button.SetActive(true);
        }
    }

    protected override void OnStarted() => Choose(_all[0]);

    void Choose(Show chosen)
    {
        var own = chosen.GetComponentsInChildren<Camera>(includeInactive: true).FirstOrDefault(static camera => camera.Enabled);
        _camera.Enabled = own == null;
        CameraUtility.CurrentPrimaryCamera = own == null ? _camera : own;
        _all.ForEach(show => show.SceneObject.SetActive(show == chosen));
        (_title.Text, _words.Text) = (chosen.Name, chosen.Words);
    }
}
