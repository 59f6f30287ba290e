using Flags = Vantro.Orvex.Missions.MissionContext.DirtyFlagsConsts;

namespace Vantro.Orvex.Missions;

/// <summary>Says which list is shown.</summary>
public class MissionsSectionMetaViewController : ViewController<MissionContext>, IDataContextProvider
{
    [Stored] MissionsSectionMetaWidget _location;

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, HandleReactiveEvent, Flags.VIEW | Flags.MISSION_LIST | Flags.LOADING);
        HandleReactiveEvent(Flags.Everything);
    }

    protected override void OnAboutToReleaseCanvasContext() => _location.ReleaseDataContext();

    void HandleReactiveEvent(int flags)
    {
        if (m_context.SectionMeta is { } meta)
            _location.BindDataContext(this, meta);
        _location.RefreshAppearance();
    }
}
