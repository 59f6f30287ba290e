/*
 * Runs two checks and shows the faults as text. Check first walks the components of the loaded and
 * kept scenes and reports required stored fields whose object was destroyed, then compares the
 * numbers from Measure with the limits in _profile. Both go into one OrvexValidationReporter,
 * whose text fills the label and, with the banner, _copy for the clipboard.
 */
using System;
using System.Linq;
using System.Reflection;

namespace Vantro.Client.Tools;

/// <summary>Checks what is in the game right now: whether every component still has what it can't do without, and whether the scene keeps to its limits.</summary>
public sealed class SceneCheck : Behaviour
{
    const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    const int Cell = 4;

    [Stored] Label _report;
    [Stored] ValidationProfile _profile;

    string _copy = "";

    protected override void OnEnabled() => Check();

    public void Check()
    {
        var reporter = new OrvexValidationReporter();
        // Sorted by type name, so that the reporter sees a type's components together and gives
        // them one heading.
        foreach (var component in Scenes.Loaded.Append(Scenes.Kept).SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetComponentsInChildren<Behaviour>())
            .OrderBy(static component => component.GetType().Name, StringComparer.Ordinal))
        {
            foreach (var field in component.GetType().GetFields(Members))
            {
                if (field.GetCustomAttribute<StoredAttribute>() is { Optional: false } && field.GetValue(component) is EngineObject { IsDestroyed: true })
                    reporter.OnAssetValidationFail(component.GetType(), $"{field.Name} is gone", component);
            }
        }

        var measured = Measure();
        reporter.OverrideType(typeof(ValidationProfile));
        // Limits and measured values share one class, so each field is read from both by
        // reflection.
        foreach (var field in typeof(ValidationProfile.ValidationData).GetFields())
        {
            var (now, most) = (Convert.ToSingle(field.GetValue(measured)), Convert.ToSingle(field.GetValue(_profile.Optimal)));
            // A value equal to its limit passes: with a limit of 100, 100 is accepted and 101 is a
            // fault. A limit of 0 is skipped.
            if (most > 0 && now > most)
                reporter.OnAssetValidationFail(typeof(ValidationProfile), $"{field.Name} is {now:#,0.#}, at most {most:#,0.#} for {_profile.Name}", null);
        }

        _report.Text = $"{reporter.GetFailCount()} faults\n{reporter.DescribeFailures()}";
        _copy = reporter.CreateValidationReport();
    }

    public void Copy() => Clipboard.Text = _copy;

    static ValidationProfile.ValidationData Measure()
    {
        // Renderers without a mesh are left out, which is what lets the vertex sum use Mesh!
        // below.
        var meshes = Renderer.All.OfType<MeshRenderer>().Where(static renderer => renderer.Mesh != null).ToList();
        var particles = Renderer.All.OfType<ParticleSystem>().ToList();
        var overdraw = new OverdrawMap();
        overdraw.Measure(DrawList.Current, Screen.Size, Cell);
        return new ValidationProfile.ValidationData
        {
            MeshCount = meshes.Count, VertexCount = meshes.Sum(static renderer => renderer.Mesh!.Positions.Count), ParticalSystemCount = particles.Count,
            ParticleCount = particles.Sum(static system => system.Count),
            TransparentCount = Renderer.All.Count(static renderer => renderer.SharedMaterial is { Queue: >= RenderQueue.Transparent }), BatchesCount = DrawList.Current.Commands.Length,
            TextureCount = Hub.Reporting.TextureStats.TexturesCount, OverdrawFactor = overdraw.Factor
        };
    }
}
