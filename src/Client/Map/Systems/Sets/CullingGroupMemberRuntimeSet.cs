namespace Vantro.Client.Core.Collections;

/// <summary>What is switched off while no camera sees it.</summary>
public class CullingGroupMemberRuntimeSet : RuntimeSet<ICullingGroupMember>;
