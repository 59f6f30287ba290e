using System.Numerics;

/// <summary>Lets a ship drift and sway a little around its place, in the sections where it is looked at.</summary>
public class ShipBob : Behaviour
{
    [Stored] SectionID[] AllowedSections = [];
    [Stored] float _positionFrequency = 0.2f;
    [Stored] float _rotationFrequency = 0.05f;
    [Stored] float _positionAmplitude;

    /// <summary>Degrees that the ship sways to either side.</summary>
    [Stored] float _rotationAmplitude = 4;
    [Stored] Vector3 _positionScale = Vector3.One;
    [Stored] Vector3 _rotationScale = new(1, 0.2f, 1);
    [Stored] int _positionFractalLevel = 2;
    [Stored] int _rotationFractalLevel = 2;

    readonly NoiseDrift _position = new();
    readonly NoiseDrift _rotation = new();
    Vector3 _initialPosition;
    Quaternion _initialRotation;
    float _strength = 1;

    /// <summary>False while the player is elsewhere, or on the way.</summary>
    public bool Running => !SectionManager.IsChanging && AllowedSections.Contains(SectionManager.Current);

    protected override void OnCreated() => TakePlace();

    /// <summary>Begins from where the ship is now.</summary>
    /// <param name="strength">How far it drifts, as a multiple of what its template says.</param>
    public void StartBobbing(float strength = 1)
    {
        TakePlace();
        (_strength, Enabled) = (strength, true);
    }

    public void StopBobbing() => Enabled = false;

    protected override void OnUpdate()
    {
        if (!Running)
            return;

        Transform.LocalPosition = _initialPosition + _position.Next(_positionFrequency, _positionFractalLevel) * _positionScale * (_positionAmplitude * _strength);
        Transform.LocalRotation = Turns.FromDegrees(_rotation.Next(_rotationFrequency, _rotationFractalLevel) * _rotationScale * _rotationAmplitude) * _initialRotation;
    }

    void TakePlace() => (_initialPosition, _initialRotation) = (Transform.LocalPosition, Transform.LocalRotation);
}
