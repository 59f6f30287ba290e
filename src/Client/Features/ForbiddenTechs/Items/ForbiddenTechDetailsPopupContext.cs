using System.Collections.Generic;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>What a forbidden tech can become.</summary>
/// <param name="forbiddenTech">A copy: the player turns its levels and tiers back and forth.</param>
public class ForbiddenTechDetailsPopupContext(ForbiddenTech forbiddenTech, List<ForbiddenTechBuffRowContext> buffListContext,
    List<ForbiddenTechBuffDotContext> buffDotListContext) : IReactiveObservable
{
    public DirtyFlagsObservable DirtyFlagsObservable => forbiddenTech.DirtyFlagsObservable;
    public ForbiddenTech ForbiddenTech => forbiddenTech;
    public List<ForbiddenTechBuffRowContext> BuffListContext => buffListContext;
    public List<ForbiddenTechBuffDotContext> BuffDotListContext => buffDotListContext;
}
