namespace Vantro.Orvex.SubAssets;

/// <summary>An effect that comes anew each time that somebody asks for it.</summary>
public class TriggeredSystemViewSpawnType : SystemViewSpawnType
{
    public override bool LastEval() => false;

    public override bool Evaluate() => true;
}
