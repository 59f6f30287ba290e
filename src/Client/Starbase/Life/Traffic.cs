using System;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Starbase;

/// <summary>Lets things like people, drones and shuttles follow a way round and round, each at its own pace and on its own lane.</summary>
public class Traffic : Behaviour
{
    /// <summary>Into which the way is cut: enough for whoever watches from afar.</summary>
    const int Steps = 160;

    /// <summary>Each piece of the way is measured in so many steps.</summary>
    const int FineSteps = 24;

    /// <summary>How far they keep from the eye of whoever watches from their way.</summary>
    const float Berth = 3;

    /// <summary>Ships that take turns.</summary>
    [Stored] Hull[] _models = [];
    [Stored] int _count = 10;

    /// <summary>A smooth curve leads through these places and back to the first.</summary>
    [Stored] Vector3[] _way = [];

    /// <summary>Units a second; those of a negative pace come the other way.</summary>
    [Stored] FloatRange _pace = 1;

    /// <summary>How far they keep from the way, aside and in height.</summary>
    [Stored] Vector2 _lanes;
    [Stored] FloatRange _size = 1;

    /// <summary>How much they lean into curves.</summary>
    [Stored] float _lean;

    /// <summary>What they wear, in turn; none for what their models have.</summary>
    [Stored] Color[] _colours = [];

    /// <summary>Whether the ships never fill more than some fifty pixels.</summary>
    [Stored] bool _areSmall = true;

    readonly Vector3[] _places = new Vector3[Steps];
    Traveller[] _travellers = [];
    float _length;

    struct Traveller
    {
        public Transform Body;

        /// <summary>Steps of the way that it has made.</summary>
        public float Place;
        public float Pace;
        public Vector2 Lane;
    }

    protected override void OnStarted()
    {
        // Without a window nobody sees them.
        if (GraphicsDevice.Current == null)
            return;

        LayWay();
        var dice = new Dice(_count + _way.Length);
        _travellers = new Traveller[_count];
        for (var i = 0; i < _count; i++)
        {
            _travellers[i] = new Traveller
            {
                Body = MakeBody(i, dice.In(_size)),
                Place = Steps * (i + dice.Range(0, 0.7f)) / _count,
                Pace = dice.In(_pace) * Steps / _length,
                Lane = new Vector2(dice.Range(-_lanes.X, _lanes.X), dice.Range(-_lanes.Y, _lanes.Y)),
            };
        }
    }

    protected override void OnUpdate()
    {
        var eye = Camera.Main.OrNull() is { } camera ? Transform.InversePoint(camera.Transform.Position) : new Vector3(float.MaxValue);
        for (var i = 0; i < _travellers.Length; i++)
        {
            ref var traveller = ref _travellers[i];
            traveller.Place = (traveller.Place + traveller.Pace * Clock.Delta + Steps) % Steps;
            var (at, next, later) = (At(traveller.Place), At(traveller.Place + 2), At(traveller.Place + 4));
            var ahead = (next - at) * MathF.Sign(traveller.Pace);
            var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, next - at));
            // What pulls it out of a curve says where its upper side looks.
            var pull = later - 2 * next + at;
            traveller.Body.LocalPosition = Around(eye, at + aside * traveller.Lane.X + Vector3.UnitY * traveller.Lane.Y);
            traveller.Body.LocalRotation = Turns.Look(ahead, Vector3.UnitY + pull * _lean);
        }
    }

    static Vector3 Around(Vector3 eye, Vector3 place)
    {
        var distance = Vector3.Distance(eye, place);
        return distance is > 0 and < Berth ? eye + (place - eye) * (Berth / distance) : place;
    }

    Transform MakeBody(int index, float size)
    {
        var body = new SceneObject("traveller") { Layer = SceneObject.Layer };
        body.Transform.SetParent(Transform, false);
        body.Transform.LocalScale = new Vector3(size);
        _models[index % _models.Length].Show(body, _areSmall ? 1 : 0);
        if (_colours.Length > 0)
            body.GetComponent<DetailRenderer>()!.Values.SetColor(Material.ColorId, _colours[index % _colours.Length]);
        return body.Transform;
    }

    Vector3 At(float place)
    {
        var step = (int)place;
        return Vector3.Lerp(_places[step % Steps], _places[(step + 1) % Steps], place - step);
    }

    /// <summary>Finds places on the way that lie equally far from each other.</summary>
    void LayWay()
    {
        var fine = Enumerable.Range(0, _way.Length * FineSteps + 1).Select(i => OnCurve((float)i / FineSteps)).ToArray();
        var done = new float[fine.Length];
        for (var i = 1; i < fine.Length; i++)
            done[i] = done[i - 1] + Vector3.Distance(fine[i - 1], fine[i]);
        _length = done[^1];
        for (int step = 0, i = 0; step < Steps; step++)
        {
            var goal = _length * step / Steps;
            while (done[i + 1] < goal)
                i++;
            _places[step] = Vector3.Lerp(fine[i], fine[i + 1], (goal - done[i]) / (done[i + 1] - done[i]));
        }
    }

    Vector3 OnCurve(float place)
    {
        var piece = (int)place;
        return CatmullRom.At(place - piece, Way(piece - 1), Way(piece), Way(piece + 1), Way(piece + 2));
    }

    Vector3 Way(int index) => _way[(index + _way.Length) % _way.Length];
}
