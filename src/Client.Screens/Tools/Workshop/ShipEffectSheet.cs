/*
 * Plays a list of shows on one ship, each for 4.5 seconds, round and round. OnCreated makes a
 * button for each show, and ShowAll loads the effects and the first hull before it starts the
 * tour. A button stops whatever routine _tour holds and puts Repeat in its place, so one of them
 * plays at a time. Load can change the hull meanwhile, because the effects handle moves from the
 * old ship to the new one.
 */
using System;
using System.Collections;
using System.Numerics;
using MinigameEvents = Vantro.Orvex.Minigames.Game.MinigameEvents;

namespace Vantro.Client.Tools;

/// <summary>One ship that does everything a ship can do, one thing after the other, until somebody chooses a single one.</summary>
public sealed class ShipEffectSheet : Behaviour
{
    const float SecondsEach = 4.5f;
    const float DegreesASecond = 5;

    /// <summary>
    /// The order is that of the tour and of the buttons, and a show is known by its index here.
    /// What an entry leaves out takes the defaults of the record: no activity, full health, no
    /// event and no targets.
    /// </summary>
    static readonly Show[] Shows =
    [
        new("In dock", ShipActivity.Docked),
        new("Engines", ShipActivity.Moving),
        new("Warp", ShipActivity.Warping),
        new("Leap", ShipActivity.InstantWarping),
        new("Mining", ShipActivity.Mining),
        new("Cloak", ShipActivity.Cloaking),
        new("Light damage", Health: 0.6),
        new("Heavy damage", Health: 0.25),
        new("Defeated", ShipActivity.Defeated, 0),
        new("A better part", ShipActivity.Docked, Event: GameEvents.SHIPMANAGEMENT_UPGRADE_UPGRADE_COMPONENT_SUCCESS_VFX),
        new("New level", ShipActivity.Docked, Event: GameEvents.SHIPMANAGEMENT_UPGRADE_LEVEL_UP_SHIP_SUCCESS_VFX),
        new("Work on a tier", ShipActivity.Docked, Event: GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_SUCCESS_VFX),
        new("New tier", ShipActivity.Docked, Event: GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_INSTANT_SUCCESS_VFX),
        new("First lights", ShipActivity.Docked, Event: GameEvents.VFX_SHIP_REVEAL_LIGHTS),
        new("First start", Event: GameEvents.VFX_SHIP_REVEAL_ENGINES),
        new("Scanned", Section: SectionID.Combat_Scan),
        new("Lost in a report", Health: 0, Section: SectionID.Combat_Report, Event: GameEvents.BATTLEREPORT_VFX_SHIP_DESTROYED),
        new("Targets hit", Section: SectionID.Minigame, Targets: 4)
    ];

    [Stored] AssetBundleResource[] _hulls = [];
    [Stored] AssetBundleResource _effects = new();
    [Stored] Transform _place;
    [Stored] Label _title;

    /// <summary>Copied for each thing that there is to see.</summary>
    [Stored] SceneObject _button;

    ShipFxHandle _handle = null!;
    SceneObject? _ship;
    Routine? _tour;
    int _hull;
    /// <summary>
    /// Raised before each show, so no two of them share an id.
    /// </summary>
    long _shipId;
    /// <summary>
    /// Starts as true so that OnUpdate doesn't reach for a ship before Load has made one.
    /// </summary>
    bool _isFitted = true;

    /// <summary>What is shown now.</summary>
    public string Shown => _title.Layout.Text;

    public void ShowNextHull()
    {
        _hull = (_hull + 1) % _hulls.Length;
        StartRoutine(Load(_hulls[_hull]));
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < Shows.Length; i++)
        {
            // The click needs a copy of the index, for i itself is shared by all handlers and
            // stands past the last show when the loop ends.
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
        // Swings the ship between 40 and 76 degrees around 58, tilted by -12. One swing there and
        // back takes about 33 seconds.
        _place.LocalRotation = Turns.FromDegrees(new Vector3(-12, 0, 0)) * Turns.FromDegrees(new Vector3(0, 58 + 18 * MathF.Sin((float)Clock.Time * DegreesASecond / 26), 0));
        // Tried again each frame until the fit succeeds, then left alone until the next hull.
        if (!_isFitted)
            _isFitted = ShipFit.TryFit(_ship!, 12);
    }

    void Choose(int show)
    {
        // Until the first ship is there, the tour is still loading what Play needs, and stopping
        // it would cut that off.
        if (_ship == null)
            return;
        StopRoutine(_tour);
        _tour = StartRoutine(Repeat(show));
    }

    /// <summary>What is over in a moment comes again.</summary>
    IEnumerator Repeat(int show)
    {
        // A show with an event comes again every 4.5 seconds. One without, such as Mining, is
        // played once and the routine ends after its wait.
        do
        {
            Play(show);
            yield return SecondsEach;
        }
        while (Shows[show].Event != default);
    }

    void Play(int show)
    {
        var shown = Shows[show];
        _title.Text = shown.Name;
        // Set for each show, so that the section of the one before, such as Combat_Scan, doesn't
        // stay.
        _handle.Section = shown.Section;
        // What has happened to a ship stays on it, so each show has one of its own.
        _handle.SetupWithoutPlayerData(shown.Activity, shown.Health, ++_shipId);
        // Posted after the setup, since it carries the id that the handle has only just been
        // given.
        if (shown.Event != default)
            shown.Event.Post(_shipId);
        // Four targets send 1, 2, 3 and 4; a show with none skips the loop.
        for (var target = 1; target <= shown.Targets; target++)
            MinigameEvents.TriggerAimTargetDestroyed(_shipId, target, target);
    }

    IEnumerator ShowAll()
    {
        yield return WaitForLoadedResource.LoadAndWait(_effects, SceneObject, bootStrapLoad: true);
        _handle = Instantiate((SceneObject)_effects.LoadedResource!, _place).GetComponent<ShipFxHandle>()!;
        // Needs the handle from the line before, because Load moves it onto the ship.
        yield return Load(_hulls[0]);
        for (var i = 0; ; i = (i + 1) % Shows.Length)
        {
            Play(i);
            yield return SecondsEach;
        }
    }

    IEnumerator Load(AssetBundleResource hull)
    {
        yield return WaitForLoadedResource.LoadAndWait(hull, SceneObject, bootStrapLoad: true);
        // Takes the handle off the old ship first, as destroying that ship would destroy its
        // children too.
        _handle.Transform.SetParent(_place, false);
        if (_ship != null)
            Destroy(_ship);
        _ship = AssetLODStreaming.Wrap(hull, _place);
        // Makes OnUpdate fit the new hull, whose size may differ.
        _isFitted = false;
        _handle.Transform.SetParent(_ship.Transform, false);
        _handle.SetModel(_ship);
    }

    sealed record Show(string Name, ShipActivity Activity = ShipActivity.None, double Health = 1, GameEvents Event = default, SectionID Section = SectionID.AppInit, int Targets = 0);
}
