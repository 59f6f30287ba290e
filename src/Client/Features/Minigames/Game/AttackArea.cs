using System;
using System.Numerics;
using static Vantro.Orvex.Minigames.WeaponSettings;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>
/// The dial by which the player aims. A needle turns, fastest where it counts, and a press fires: the nearer one of its ends is to the mark at the top, the
/// harder the hit.
/// </summary>
public class AttackArea : Behaviour
{
    const float MinLerpPercent = 10;
    const float MaxLerpPercent = 100;

    /// <summary>Degrees to either side of where the needle lies in the dial.</summary>
    const float StartSpread = 35;

    /// <summary>A double click on a mark fires nothing. In seconds from the opening on.</summary>
    const double DoubleClickTime = 0.18;

    [Stored] Button _button;
    [Stored] DialPress _press;
    [Stored] Transform _mainImage;
    [Stored] Transform _rotator;
    [Stored] Transform _counterRotator;

    /// <summary>Where a press is perfect, and where it is good: rings that fit the weapon's thresholds.</summary>
    [Stored(Optional = true)] Image[] _perfectZones = [];
    [Stored(Optional = true)] Image[] _goodZones = [];
    [Stored(Optional = true)] Image[] _badZones = [];

    readonly Vector3 _axis = Vector3.UnitZ;

    QTESettings? _qteSettings;
    float _rotationValue;
    float _initialRotatorValue;
    float _maxVelocity;
    float _minVelocity;
    bool _executedAttack;
    double _openTime;

    public HubEvent<AttackPrecision> OnAttackDoneEvent;

    static GameManager Game => GameManager.Instance;

    protected override void OnStarted()
    {
        SetInteractable(false);
        SetupVelocities();
        _button.Clicked.Add(OnAreaSelected);
        _press.Pressed += OnPressed;
    }

    protected override void OnUpdate()
    {
        if (IsQteDisabled())
            return;

        _rotationValue = GetRotationAngle();
        var share = Math.Clamp((_rotationValue + MinLerpPercent) / MaxLerpPercent, 0, 1);
        var turn = float.Lerp(_maxVelocity, _minVelocity, share) * Clock.Delta;
        Turn(_rotator, -turn);
        Turn(_counterRotator, turn);
    }

    protected override void OnDestroyed() => _button.Clicked.Remove(OnAreaSelected);

    public void Initialize(QTESettings settings)
    {
        (_initialRotatorValue, _qteSettings, _executedAttack) = (AngleOf(_rotator), settings, false);
        Show(_perfectZones, settings.PerfectThreshold);
        Show(_goodZones, settings.GoodThreshold);
        Show(_badZones, settings.BadThreshold);
    }

    public void SetupVelocities()
    {
        if (_qteSettings == null)
            return;
        (_maxVelocity, _minVelocity) = MinigamesManager.Instance.StageLoader.CurrentLoadedStage is { GameSettings.EasyQte: true }
            ? (_qteSettings.MaxVelocityEasyMode, _qteSettings.MinVelocityEasyMode)
            : (_qteSettings.MaxVelocity, _qteSettings.MinVelocity);
    }

    public bool IsQteDisabled() => _executedAttack || !_button.Interactable || _qteSettings == null || !Game.IsPlaying();

    /// <summary>Goes from 0, where one end of the needle is at the mark, to 90.</summary>
    public float GetRotationAngle()
    {
        var angle = AngleOf(_rotator);
        angle = angle <= 180 ? angle : MathF.Abs(angle - 360);
        return angle > 90 ? 180 - angle : angle;
    }

    public void ExecuteAttack()
    {
        var precision = _qteSettings!.GetPrecision(GetRotationAngle());
        Game.DamagingSystem!.Attack(precision);
        _executedAttack = true;
        OnAttackDoneEvent.Raise(precision);
    }

    public void ResetAttack() => _executedAttack = false;

    /// <summary>Never quite the same, so that nobody learns the moment by heart.</summary>
    public void ResetAngle() =>
        _rotator.LocalRotation = Quaternion.CreateFromAxisAngle(_axis, float.DegreesToRadians(_initialRotatorValue + StartSpread * (2 * Chance.Source.NextSingle() - 1)));

    public void SetInteractable(bool interactable) => (_button.Interactable, _openTime) = (interactable, Clock.UnscaledTime);

    /// <summary>Around its own axis, from 0 to 360.</summary>
    static float AngleOf(Transform part)
    {
        var turn = part.LocalRotation;
        var angle = float.RadiansToDegrees(2 * MathF.Atan2(turn.Z, turn.W)) % 360;
        return angle < 0 ? angle + 360 : angle;
    }

    /// <summary>A ring begins at its top and is as long on either side of the mark.</summary>
    static void Show(Image[] zones, float threshold)
    {
        for (var i = 0; i < zones.Length; i++)
        {
            zones[i].FillAmount = threshold / 180;
            zones[i].Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(threshold + 180 * i));
        }
    }

    void OnPressed()
    {
        if (!IsQteDisabled() && Clock.UnscaledTime - _openTime > DoubleClickTime)
            OnAreaSelected();
    }

    /// <summary>Fires also by a key. A click has fired already when it comes here, and the gun rests.</summary>
    void OnAreaSelected()
    {
        if (!Game.WeaponsController.IsSelectedWeaponOnCooldown())
            ExecuteAttack();
    }

    /// <summary>Turns it around the middle of the dial.</summary>
    void Turn(Transform part, float degrees)
    {
        var turn = Quaternion.CreateFromAxisAngle(_axis, float.DegreesToRadians(degrees));
        part.Position = _mainImage.Position + Vector3.Transform(part.Position - _mainImage.Position, turn);
        part.LocalRotation = Quaternion.Normalize(turn * part.LocalRotation);
    }
}
