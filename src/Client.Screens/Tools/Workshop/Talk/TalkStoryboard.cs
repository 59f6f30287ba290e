using System.Collections;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>Two people before a window. Each tap leads on by a sentence.</summary>
public sealed class TalkStoryboard : StoryboardBase<TalkActor>
{
    const float ShipLength = 26;

    SceneObject? _unfitted;

    /// <summary>The director knows whether somebody can't come.</summary>
    public override void SetDirector(CinematicDirector director)
    {
        base.SetDirector(director);
        if (director.DataContext is true)
            GetComponentsInChildren<TalkActor>(includeInactive: true).First(static actor => actor.Actor == TalkActorIds.Right)
                .SetResource(AssetBundleResource.GenerateAssetBundleResource("models/actors/Nobody"));
    }

    /// <summary>Takes them from the package, as there is no login in the workshop.</summary>
    public override void LoadAssets()
    {
        foreach (var actor in GetComponentsInChildren<TalkActor>(includeInactive: true))
            actor.Resource.Load(null, SceneObject, bootStrapLoad: true);
        base.LoadAssets();
    }

    public override void TrySkipSequence() => _director!.NextSequence();

    protected override void SpawnInstance(SceneObject template, TalkActor actorData)
    {
        base.SpawnInstance(template, actorData);
        if (!_director!.TryGetActor(actorData.ActorId, out var actor))
            return;
        if (actorData.Actor == TalkActorIds.Ship)
            _unfitted = actor.Instance;
        else if (actor.Instance.GetComponent<Image>() is { } figure)
            _director.StartRoutine(Dress(figure, actorData._person));
    }

    protected override void OnUpdate()
    {
        if (_unfitted != null && ShipFit.TryFit(_unfitted, ShipLength))
            _unfitted = null;
    }

    IEnumerator Dress(Image figure, string person)
    {
        _isLoading++;
        var picture = AssetBundleResource.GenerateAssetBundleResource($"pictures/people/figure_{person}");
        yield return WaitForLoadedResource.LoadAndWait(picture, SceneObject, bootStrapLoad: true);
        _isLoading--;
        if (picture.LoadedResource is Texture texture && figure != null)
            figure.OverrideSprite = new Sprite(texture);
    }
}
