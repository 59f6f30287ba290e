using System;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>Limits of a view.</summary>
public abstract class Constraint : SettingsAsset
{
    /// <summary>The part of the screen that takes gestures, in shares of its size.</summary>
    [Stored] Rect _viewportBoundaryRect = new(0, 0, 1, 1);

    public Rect ViewportBoundaryRect => _viewportBoundaryRect;

    /// <summary>A range with soft edges: a finger gets into them with growing effort, and the value glides back.</summary>
    [Serializable]
    public class Data<T> where T : struct
    {
        [Stored] bool _enabled;
        [Stored] T _min;
        [Stored] T _max;
        [Stored] T _softPadding;
        [Stored] float _softStrenght;

        /// <summary>Seconds, about, of the way back.</summary>
        [Stored] float _softResetDuration;

        public bool Enabled { get => _enabled; set => _enabled = value; }
        public T Min { get => _min; set => _min = value; }
        public T Max { get => _max; set => _max = value; }
        public T SoftPadding { get => _softPadding; set => _softPadding = value; }
        public float SoftStrenght { get => _softStrenght; set => _softStrenght = value; }
        public float SoftResetDuration { get => _softResetDuration; set => _softResetDuration = value; }
    }

    [Serializable]
    public class FloatData : Data<float>;

    [Serializable]
    public class Vector3Data : Data<Vector3>;
}
