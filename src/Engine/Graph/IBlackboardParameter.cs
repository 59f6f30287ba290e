namespace Vantro.Engine;

/// <summary>A node's setting before anybody knows its type.</summary>
internal interface IBlackboardParameter
{
    void Join(Blackboard blackboard);
}
