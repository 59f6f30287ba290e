using Vantro.Client.Core.Collections;

namespace Vantro.Client.Core;

public class GalaxyCullMemberRuntimeSet : RuntimeSet<GalaxyCullMember>;
