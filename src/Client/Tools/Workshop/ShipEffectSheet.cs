/*
 * Shows a ship under a slowly swinging place and runs it through the states listed in Shows.
 * OnCreated makes a button for each entry, and OnStarted begins the tour, which loads the effects,
 * then the first hull, and then goes round the list. A click on a button stops the tour and shows
 * that entry for good. Load changes the hull, and the one effects handle moves from ship to ship
 * with it.
 */
using System;
using System.Collections;
using System.Numerics;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Ships;
using static Vantro.Orvex.GeneratedEvents.GeneratedGameEvents;

namespace Vantro.Client.Tools;

/// <summary>One ship that does everything a ship can do, one thing after the other, until somebody chooses what he wants to see.</summary>
public sealed class ShipEffectSheet : Behaviour
{
    const float SecondsEach = 4.5f;
    const float DegreesASecond = 5;

    /// <summary>
    /// The index of an entry is what Show and the buttons go by. Health is a share from 0 to 1, and
    /// a default event means that none is posted.
    /// </summary>
    static readonly (string Name, ShipActivity Activity, double Health, GameEvents Event)[] Shows =
    [
        ("In the dock", ShipActivity.Docked, 1, default),
        ("Engines", ShipActivity.Moving, 1, default),
        ("Warp", ShipActivity.Warping, 1, default),
        ("Leap", ShipActivity.InstantWarping, 1, default),
        ("Mining", ShipActivity.Mining, 1, default),
        ("Cloak", ShipActivity.Cloaking, 1, default),
        ("Light damage", ShipActivity.None, 0.6, default),
        ("Heavy damage", ShipActivity.None, 0.25, default),
        ("Defeated", ShipActivity.Defeated, 0, default),
        ("A better part", ShipActivity.Docked, 1, GameEvents.SHIPMANAGEMENT_UPGRADE_UPGRADE_COMPONENT_SUCCESS_VFX),
        ("New level", ShipActivity.Docked, 1, GameEvents.SHIPMANAGEMENT_UPGRADE_LEVEL_UP_SHIP_SUCCESS_VFX),
        ("Work on a tier", ShipActivity.Docked, 1, GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_SUCCESS_VFX),
        ("New tier", ShipActivity.Docked, 1, GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_INSTANT_SUCCESS_VFX)
    ];

    [Stored] AssetBundleResource[] _hulls = [];
    [Stored] AssetBundleResource _effects = new();
    [Stored] Transform _place = null!;
    [Stored] Label _title = null!;

    /// <summary>Copied for each thing that there is to see.</summary>
    [Stored] SceneObject _button = null!;

    ShipFxHandle _handle = null!;
    SceneObject? _ship;
    Routine? _tour;
    int _hull;
    /// <summary>
    /// True at first, so that OnUpdate does not try to fit a ship before one is loaded.
    /// </summary>
    bool _isFitted = true;

    /// <summary>What is shown now.</summary>
    public string Shown => _title.Layout.Text;

    public void ShowNextHull()
    {
        // Goes round: with three hulls, 0, 1, 2 and 0 again.
        _hull = (_hull + 1) % _hulls.Length;
        StartRoutine(Load(_hulls[_hull]));
    }

    protected override void OnCreated()
    {
        if (!Hub.Initialized)
            Hub.Init();
        for (var i = 0; i < Shows.Length; i++)
        {
            // The loop has a single i for all its rounds. Without a copy of its own each button
            // would choose the last value, 13, which lies past the end of Shows.
            var (button, chosen) = (Instantiate(_button, _button.Transform.Parent), i);
            button.Name = Shows[i].Name;
            button.GetComponentInChildren<Label>(includeInactive: true)!.Text = Shows[i].Name.ToUpperInvariant();
            button.GetComponent<Button>()!.Clicked.Add(() => Choose(chosen));
            button.SetActive(true);
        }
    }

    protected override void OnStarted() => _tour = StartRoutine(ShowAll());

    protected override void OnUpdate()
    {
        // The tilt stays at -12 degrees while the turn swings from 40 to 76 and back, in about 33
        // seconds.
        _place.LocalRotation = Turns.FromDegrees(new Vector3(-12, 0, 0)) * Turns.FromDegrees(new Vector3(0, 58 + 18 * MathF.Sin((float)Clock.Time * DegreesASecond / 26), 0));
        if (!_isFitted)
            _isFitted = ShipFit.TryFit(_ship!, 12);
    }

    void Choose(int show)
    {
        // Before the first ship stands, a choice is ignored: stopping the tour then would also
        // stop the loading that it does.
        if (_ship == null)
            return;
        StopRoutine(_tour);
        Show(show);
    }

    void Show(int show)
    {
        var (name, activity, health, happened) = Shows[show];
        _title.Text = name;
        _handle.SetupWithoutPlayerData(activity, health);
        if (happened != default)
            Hub.Events.EventMessenger.PostEvent(happened, 0L);
    }

    IEnumerator ShowAll()
    {
        yield return WaitForLoadedResource.LoadAndWait(_effects, SceneObject, bootStrapLoad: true);
        // Must be there before the first hull, because Load moves the handle.
        _handle = Instantiate((SceneObject)_effects.LoadedResource, _place).GetComponent<ShipFxHandle>()!;
        yield return Load(_hulls[0]);
        // Has no end of its own; Choose stops it.
        for (var i = 0; ; i = (i + 1) % Shows.Length)
        {
            Show(i);
            yield return SecondsEach;
        }
    }

    IEnumerator Load(AssetBundleResource hull)
    {
        yield return WaitForLoadedResource.LoadAndWait(hull, SceneObject, bootStrapLoad: true);
        // The handle hangs under the old ship and would be destroyed with it, so it is first taken
        // out to _place.
        _handle.Transform.SetParent(_place, false);
        if (_ship != null)
            Destroy(_ship);
        _ship = Instantiate((SceneObject)hull.LoadedResource, _place);
        // OnUpdate now tries on each frame to fit the new ship, until TryFit succeeds.
        _isFitted = false;
        _handle.Transform.SetParent(_ship.Transform, false);
        _handle.SetModel(_ship);
    }
}
