/*
 * Writes a matching headline, summary and body for a record in one of five fixed voices. The
 * disc's id alone picks the voice, while artist, title, units, format and chart peak are only
 * filled in, so a record reads the same way each time its story is built, even as its numbers
 * move.
 */
namespace KEL;

/// <summary>What the trade makes of a record that neither shines nor fails.</summary>
internal static partial class Newsroom
{
    /// <summary>A record keeps its own of five.</summary>
    private static (string Headline, string Summary, string Body) MakeIndustryTradeReleaseCopy(string artist, string title, NewRelease record, string units, string format)
    {
        // Worded like the PeakRead token in StoryOf, and made to stand after "is", "and" or
        // "with", as the five bodies use it. A peak of 0 means no chart place and must not be
        // printed as #0.
        var peak = record.ChartPeak < 1 ? "a chart read still taking shape" : $"a peak of #{record.ChartPeak}";
        // The remainder picks the voice: disc 12 gives 2 and always gets the "Back In The Industry
        // Conversation" set, disc 14 gives 4 and falls to the last arm. One arm returns all three
        // texts, so headline and body can't come from different voices. Changing the divisor, or
        // the order of the arms, gives existing records another voice. When adding an arm, raise
        // the divisor as well and keep the discard arm last, since it has to catch the highest
        // remainder. The units and format arrive as finished text and are inserted as they are.
        return (record.DiscID % 5) switch
        {
            0 => ($"{artist}'s \"{title}\" Gives The Week A Strategy Story",
                $"{artist}'s new {format} is less a fireworks show than a careful market signal, with {units} tracked units putting the rollout under a brighter industry light.",
                $"{artist}'s \"{title}\" arrives with the kind of numbers that make managers look twice, even if nobody is calling the race finished yet.\n\nThe early read is {peak}, with {units} tracked units separating rollout strategy from release-week noise. The question now is whether the campaign expands or stays deliberately tight.\n\nRival teams will be watching the second-week hold more closely than the headline number."),
            1 => ($"{artist} Finds A Useful Opening With \"{title}\"",
                $"{title} points to a practical win for {artist}: enough audience movement to matter, and enough uncertainty to keep the industry watching.",
                $"Not every release needs to shake the room to change the schedule. {artist}'s \"{title}\" is operating in the more interesting middle ground: visible, measurable, and still flexible.\n\nWith {units} tracked units and {peak}, the {format} gives the team something to build on without locking the campaign into one story too early.\n\nRadio, playlists, and Vediza sentiment are the next pressure points."),
            2 => ($"\"{title}\" Puts {artist} Back In The Industry Conversation",
                $"{artist} may not own the whole week, but {title} has enough motion to pull the artist back into release-room debates.",
                $"The most useful thing about {artist}'s \"{title}\" is not just the number. It is the timing.\n\nThe {format} is showing {units} tracked units with {peak}, which gives the campaign a credible talking point heading into the next cycle. For a market that moves fast, that can be the difference between background activity and a real follow-up plan.\n\nIf the audience keeps responding, expect the conversation around {artist} to get louder before the next chart check."),
            3 => ($"{artist}'s \"{title}\" Is A Quiet Test Of Momentum",
                $"{title} is becoming an early test of {artist}'s staying power, with {units} tracked units and a campaign that still has room to pivot.",
                $"{artist}'s \"{title}\" is not just being measured as a release. It is being measured as a stress test.\n\nThe current signal is {units} tracked units and {peak}. That is enough for the industry to start asking whether the audience is reacting to the song, the artist, or the rollout itself.\n\nThe next move matters: a smart push could turn this into momentum, while a flat follow-up could leave it as a useful but contained week."),
            _ => ($"{artist} Turns \"{title}\" Into A Market Signal",
                $"{title} is turning into an industry temperature check for {artist}, with {units} tracked units giving the release more weight than a routine calendar entry.",
                $"{artist}'s \"{title}\" has crossed the line from release listing to market signal.\n\nThe {format} is carrying {units} tracked units and {peak}, which gives labels, rivals, and playlist watchers something concrete to argue over. The early chatter is not unanimous, but it is active, and that alone changes the temperature around the campaign.\n\nIf the numbers hold, this becomes a setup. If they slide, it becomes a lesson.")
        };
    }
}
