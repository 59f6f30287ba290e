namespace Vantro.Orvex.Officers;

public class OfficerShowcaseActor : DynamicActorBase<OfficerShowcaseActors>;
