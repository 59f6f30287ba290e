using Vantro.Client.Cinematic;

namespace Vantro.Orvex.Officers;

public class OfficerShowcaseActor : DynamicActorBase<OfficerShowcaseActors>;
