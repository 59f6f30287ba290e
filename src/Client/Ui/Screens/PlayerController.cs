using Vantro.Engine;

namespace Vantro.Client.Core;

/// <summary>The slot of a player, assigned once.</summary>
public class PlayerController : Behaviour
{
    const int Unassigned = -1;

    int m_index = Unassigned;

    public int Index => m_index;
    public bool IsLocal => true;
    public bool IsGuest => m_index != 0;

    public bool InitializeController(int index)
    {
        if (m_index != Unassigned)
            return false;
        m_index = index;
        return true;
    }
}
