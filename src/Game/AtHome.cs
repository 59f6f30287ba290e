using System;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.SlideShow;

namespace Vantro.Game;

/// <summary>Leads past the beginning, for whoever wants to see something that only players at home have.</summary>
internal static class AtHome
{
    public static void Await(Action there)
    {
        SlideShowDirector.Skip();
        Loop.Add(FramePhase.Queues, Look);

        void Look()
        {
            if (!Hub.Initialized || SectionManager.Current != SectionID.Starbase_Exterior || SectionManager.IsChanging)
            {
                return;
            }

            Loop.Remove(FramePhase.Queues, Look);
            there();
        }
    }
}
