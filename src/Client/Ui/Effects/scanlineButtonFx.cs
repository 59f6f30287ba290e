/*
 * Switches between waiting and running in its updates. StartLine draws direction, speed, width and
 * the next wait at random; OnUpdate then moves a time from 0 towards 1 in the button's own copy of
 * the material until the run ends.
 */
namespace Vantro.Client.UI;

/// <summary>A line that runs over a button now and then, one way or the other, to say that it waits.</summary>
public class scanlineButtonFx : Behaviour
{
    [Stored] string timePropertyName = "";
    [Stored] string widthPropertyName = "";

    /// <summary>Runs in a second.</summary>
    [Stored] float minLineSpeed = 0.5f;
    [Stored] float maxLineSpeed = 1;
    [Stored] float minLineWidth = 0.5f;
    [Stored] float maxLineWidth = 1;

    /// <summary>Seconds between two runs.</summary>
    [Stored] float minWaitDuration = 0.5f;
    [Stored] float maxWaitDuration = 1;

    Material? _buttonMaterial;
    bool _isWaiting = true;
    bool _flipDirection;
    float _shaderTime;
    float _lineSpeed;
    float _waitDuration;

    protected override void OnStarted()
    {
        // Each button has its own line.
        if (GetComponent<Image>() is { Material: { } material } image)
            image.Material = _buttonMaterial = new Material(material);
    }

    protected override void OnUpdate()
    {
        if (_buttonMaterial == null)
            return;

        if (_isWaiting)
        {
            // The wait begins at zero, so the first update already starts a line. Later waits come
            // from StartLine and count down only between runs.
            _waitDuration -= Clock.Delta;
            if (_waitDuration <= 0)
                StartLine();
            return;
        }

        // The other direction is the same run mirrored: at time 0.2 the material gets 0.8. At a
        // speed of 0.5 a run takes two seconds.
        _buttonMaterial.Values.SetFloat(timePropertyName, _flipDirection ? 1 - _shaderTime : _shaderTime);
        _shaderTime += Clock.Delta * _lineSpeed;
        _isWaiting = _shaderTime >= 1;
    }

    /// <summary>
    /// The copy was made by this component, so it has to go with it.
    /// </summary>
    protected override void OnDestroyed() => Destroy(_buttonMaterial);

    void StartLine()
    {
        (_isWaiting, _shaderTime) = (false, 0);
        _flipDirection = SharedDice.Range(0, 2) == 0;
        _lineSpeed = SharedDice.Range(minLineSpeed, maxLineSpeed);
        _buttonMaterial!.Values.SetFloat(widthPropertyName, SharedDice.Range(minLineWidth, maxLineWidth));
        _waitDuration = SharedDice.Range(minWaitDuration, maxWaitDuration);
    }
}
