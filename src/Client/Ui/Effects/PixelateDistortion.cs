using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>Pictures that fall to pieces, or come together from them, by what an animator says.</summary>
public class PixelateDistortion : Behaviour
{
    static readonly int Pixelate = NameHash.Of("_Pixelate");

    /// <summary>How much of the pictures is there, from 0 to 1.</summary>
    [Stored] public float Transition = 1;

    /// <summary>The pictures that have a material for it.</summary>
    [Stored] Graphic[] _images = [];

    readonly List<Material> _materials = [];
    float _previousTransitionValue = -1;

    protected override void OnStarted()
    {
        // Each picture has a material of its own, as others may come or go at another time.
        foreach (var image in _images)
        {
            if (image.Material == null || !image.Material.Values.Has(Pixelate))
                continue;

            var own = new Material(image.Material);
            image.Material = own;
            _materials.Add(own);
        }
    }

    protected override void OnLateUpdate()
    {
        if (_previousTransitionValue == Transition)
            return;

        _previousTransitionValue = Transition;
        foreach (var material in _materials)
            material.Values.SetFloat(Pixelate, Transition);
    }

    protected override void OnDestroyed() => _materials.ForEach(static material => Destroy(material));
}
