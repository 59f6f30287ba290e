/*
 * Plays parts of a screen on demand so that their animations can be watched: a button that turns
 * busy and back, a line of news, a fleet title and a set of progress bars. Send runs a timed
 * routine that ends in Tell, and Tell remembers its own routine so that a later text can take the
 * place of an earlier one.
 */
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>Lets a developer play with what the workshop shows.</summary>
public sealed class Workshop : Behaviour
{
    private const float WorkSeconds = 1.6f;
    private const float NewsSeconds = 3;

    [Stored] private Button sendFleet;
    [Stored] private Label newsText;
    [Stored] private Animator news;
    [Stored] private Label fleetTitle;
    [Stored] private Label shareText;
    [Stored] private List<Animator> bars = null!;
    private Routine? running;

    /// <summary>What a request looks like: the button is busy and takes no second click.</summary>
    public void Send() => StartRoutine(Work());

    public void Tell(string text)
    {
        // Without this, the hide trigger of the earlier text would still fire: with texts told at
        // 0 and 2 seconds, the second would go at 3 instead of 5.
        StopRoutine(running);
        running = StartRoutine(ShowNews(text));
    }

    public void NameFleet(string name) => fleetTitle.Text = name;

    public void SetShare(float share)
    {
        bars.ForEach(bar => bar.SetFloat("Progress", share));
        // A share of 0.25 gives 5,000 of 20,000; the first number is grouped by the current
        // culture, the second is fixed text.
        shareText.Text = $"{share * 20000:N0} / 20,000";
    }

    private IEnumerator Work()
    {
        SetBusy(true);
        yield return WorkSeconds;
        SetBusy(false);
        Tell("The fleet is on its way");
    }

    private void SetBusy(bool busy)
    {
        sendFleet.Interactable = !busy;
        sendFleet.GetComponent<Animator>()!.SetBool("Busy", busy);
    }

    private IEnumerator ShowNews(string text)
    {
        newsText.Text = text;
        news.SetTrigger("ShowTrigger");
        yield return NewsSeconds;
        news.SetTrigger("HideTrigger");
    }
}
