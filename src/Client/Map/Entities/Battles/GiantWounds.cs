using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// How a giant loses: first one side burns, and the engines there go out; then the other is torn off, all lights fail, and the hull lists. It is part of the
/// hull's model, and has its measures.
/// </summary>
public class GiantWounds : Behaviour
{
    /// <summary>Seconds after which a stage doesn't burst any more: whoever comes later finds it burning.</summary>
    public const float Sudden = 0.5f;

    /// <summary>Seconds until an engine or a lamp is out for good.</summary>
    const float Stutter = 1.4f;

    /// <summary>Seconds until it lies as askew as it ever will, and that in degrees.</summary>
    const float Listing = 6;
    static readonly Vector3 List = new(7, 0, 15);

    static readonly int TearId = NameHash.Of("_Tear");
    static readonly int OutId = NameHash.Of("_Out");
    static readonly int BrightnessId = NameHash.Of("_scriptbrightness");

    /// <summary>Shares of the battle that are left when the stages begin.</summary>
    static readonly float[] Begins = [0.8f, 0.45f];

    /// <summary>What burns from each stage on.</summary>
    [Stored] SceneObject[] _stages = [];
    [Stored] TornPart _part;

    /// <summary>From the hull's middle to where it breaks, on the right.</summary>
    [Stored] float _tear;

    /// <summary>How far from the first fire engines go out.</summary>
    [Stored] float _out = 5;

    readonly double[] _begun = new double[Begins.Length];
    Renderer? _hull;
    Material?[] _whole = [];
    int _stage;
    bool _isOld;

    /// <param name="left">The share of the battle.</param>
    public static int StageAt(float left)
    {
        var stage = 0;
        while (stage < Begins.Length && left <= Begins[stage])
            stage++;
        return stage;
    }

    /// <summary>Seconds since a stage began.</summary>
    public static float Since(int stage, float left, float duration) => (Begins[stage - 1] - left) * duration;

    public Vector3 PlaceOf(int stage) => _stages[stage - 1].Transform.Position;

    /// <summary>Called in each frame of the battle, by everybody who attacks it.</summary>
    public void Show(float left, float duration)
    {
        while (_stage < StageAt(left))
        {
            var since = Since(++_stage, left, duration);
            _begun[_stage - 1] = Clock.Time - since;
            SceneObject.SetActive(true);
            var fire = _stages[_stage - 1];
            fire.Find("burst")!.SetActive(since < Sudden);
            fire.Find("plume").OrNull()?.SetActive(!_isOld);
            fire.SetActive(true);
            if (_stage == Begins.Length)
                Break(since, left * duration);
        }
    }

    /// <summary>Shows the wreck as somebody finds it later: what came off lies beside it.</summary>
    public void ShowWreck()
    {
        _isOld = true;
        Show(0, Listing / Begins[^1]);
    }

    protected override void OnEnabled()
    {
        _hull = Transform.Parent!.GetComponent<DetailRenderer>();
        if (_hull == null)
            return;

        _whole = _hull.SharedMaterials;
        Tear(_hull, GetComponent<ShipDamageSetter>()!, 1, float.MaxValue);
    }

    protected override void OnUpdate()
    {
        var (burning, broken) = ((float)(Clock.Time - _begun[0]), _stage < Begins.Length ? 0 : (float)(Clock.Time - _begun[1]));
        Transform.Parent!.LocalRotation = Turns.FromDegrees(List * float.Min(broken / Listing, 1));
        if (_hull == null)
            return;

        _hull.Values.SetVector(OutId, new Vector4(_stages[0].Transform.LocalPosition, IsOut(burning) ? _out : 0));
        _hull.Values.SetFloat(BrightnessId, IsOut(broken) ? 0.04f : 1);
    }

    /// <summary>The next giant may take over the model.</summary>
    protected override void OnDisabled()
    {
        (_stage, _isOld) = (0, false);
        foreach (var stage in _stages)
            stage.SetActive(false);
        Transform.Parent!.LocalRotation = Quaternion.Identity;
        if (_hull != null)
        {
            _hull.SharedMaterials = _whole;
            _hull.Values.SetFloat(BrightnessId, 1);
        }

        SceneObject.SetActive(false);
    }

    static bool IsOut(float since) => since > 0 && float.Sin(since * 43) < since / Stutter * 2 - 1;

    /// <param name="side">1 to take away what lies farther to the right, -1 for all else.</param>
    static void Tear(Renderer hull, ShipDamageSetter damage, float side, float at)
    {
        foreach (var material in hull.Materials)
        {
            material!.SetKeyword("SHIP_TORN", true);
            if (material.Shader.Name == "hull")
                material.Shader = Shader.Find("hull-torn")!;
        }

        hull.Values.SetVector(TearId, new Vector4(side, side * at, 0, 0));
        damage.OnMaterialLoaded(hull, null);
    }

    void Break(float since, float left)
    {
        _hull.OrNull()?.Values.SetVector(TearId, new Vector4(1, _tear, 0, 0));
        var part = Instantiate(_part);
        part.SceneObject.SetActive(true);
        if (_isOld)
            part.LieBeside(Transform);
        else
            part.ComeOff(Transform, since, left);
        if (_hull == null)
            return;

        GetComponentInParent<HullModel>()!.Hull.Show(part.SceneObject);
        var hull = part.GetComponent<DetailRenderer>()!;
        hull.Values.SetVector(OutId, new Vector4(0, 0, 0, float.MaxValue));
        hull.Values.SetFloat(BrightnessId, 0);
        Tear(hull, part.GetComponent<ShipDamageSetter>()!, -1, _tear);
    }
}
