namespace Vantro.Client.Core;

public class GalaxyCullMemberRuntimeSet : RuntimeSet<GalaxyCullMember>;
