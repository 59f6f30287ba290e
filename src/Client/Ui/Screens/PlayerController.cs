namespace Vantro.Client.Core;

/// <summary>One of several people who play on one device, by a number that is assigned once. There is only ever the first.</summary>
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
