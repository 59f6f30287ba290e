using System.Numerics;

namespace Vantro.Orvex.Starbase;

/// <summary>The shape of a building that has just risen: it comes up out of its place, and its lights flare before they calm down. Its height is z.</summary>
public class RisingModule : Behaviour
{
    /// <summary>Seconds that the module takes to rise.</summary>
    const float Duration = 1.5f;
    const float Flare = 5;
    static readonly int BrightnessId = NameHash.Of("_scriptbrightness");

    float _share;

    protected override void OnUpdate()
    {
        _share = float.Min(_share + Clock.Delta / Duration, 1);
        Transform.LocalScale = new Vector3(1, 1, float.Lerp(0.25f, 1, Easing.At(Ease.OutBack, _share)));
        GetComponent<DetailRenderer>()!.Values.SetFloat(BrightnessId, float.Lerp(Flare, 1, _share * _share));
        if (_share >= 1)
            Destroy(this);
    }
}
