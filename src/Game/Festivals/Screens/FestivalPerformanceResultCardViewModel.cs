/*
 * Turns the outcome of one festival set into the texts, colours and picture names of a result
 * card. The constructor keeps the result as it came, possibly null, and beside it a Result that
 * falls back to a default object, so the display properties read Result without null checks. The
 * nullable field still decides what needs a real outcome: HasResult, the explanation of a weaker
 * set, and the hand-over to FestivalManager when the player continues.
 */
namespace KEL;

/// <summary>How the player's set went, and what it brought.</summary>
public sealed class FestivalPerformanceResultCardViewModel : ViewModelBase, IStage
{
    private const int Great = 70;

    private readonly FestivalPerformanceResult? result;
    private readonly FestivalSet set;

    /// <param name="result">None when it could not be worked out.</param>
    public FestivalPerformanceResultCardViewModel(FestivalPerformanceResult? result, FestivalSet set)
    {
        (this.result, this.set) = (result, set);
        Result = result ?? new FestivalPerformanceResult();
        (OverallGrade, RatingColor) = GradeOf(Result.OverallRating);
        ContinueCommand = new DelegateCommand(Continue);
    }

    public FestivalPerformanceResult Result { get; }
    public bool HasResult => result is not null;

    /// <summary>As the contract calls it.</summary>
    public string FestivalTitle => $"{set.Festival.FestivalName} {GameCalendar.RealYear(set.Edition.Year)}";

    public string PerformanceDate => set.DateText;
    public string SlotName => set.SlotText;
    public string OverallGrade { get; }
    public string RatingColor { get; }
    public string OverallRatingText => Result.OverallRating.ToString("F1");
    public string AttendanceText => $"{Result.AttendanceCount:N0}";
    public string PaymentText => UIMaster.Dollars(Result.PaymentAmount);
    public string SocialMediaText => $"{Result.SocialMediaMentions:N0} mentions";
    public string EncoreText => Result.EncoreCount switch { < 1 => "No encores", 1 => "1 encore", var count => $"{count} encores" };
    /// <summary>
    /// Merch comes first and only when it earned something, technical trouble comes last and only
    /// when there was some; the three parts between them are there in either case.
    /// </summary>
    public string CircumstancesText =>
        string.Join("  ·  ", [.. Result.MerchEarned > 0 ? [$"{UIMaster.Dollars(Result.MerchEarned)} from merch"] : Array.Empty<string>(),
            SocialMediaText, EncoreText, Result.WeatherImpact, .. Result.TechnicalIssues ? ["Technical issues"] : Array.Empty<string>()]);
    public string PerformanceHighlightsDisplay => Result.PerformanceHighlights is { Length: > 0 } text ? text : "No notable highlights from this performance.";

    /// <summary>Why it wasn't a great one; none when it was.</summary>
    public string? Weakness => result is { OverallRating: < Great } ? FestivalManager.WhatHeldBack(set.Festival, result) : null;

    public string PublicPrestigeText => Gain(Result.PublicPrestigeGained);
    public string IndustryPrestigeText => Gain(Result.IndustryPrestigeGained);
    public string ArtistHypeText => Gain(Result.ArtistHypeGained);
    public string PopularityText => Gain(Result.PopularityGained);

    /// <summary>How the player feels about it, before the crowd that has heard them.</summary>
    public string Pose => Result.OverallRating switch { >= Great => "cheering", >= 50 => "happyFinger1", _ => "sad" };

    /// <summary>
    /// The rating picks the first half and the set's view the second: 72 before a medium field
    /// gives "cheers.medium", 65 in a club gives "quiet.club".
    /// </summary>
    public string StageStep => $"{(Result.OverallRating >= Great ? "cheers" : "quiet")}.{set.View}";
    public bool? IsNight => set.IsNight;
    public bool IsRaining => set.Weather == "Rain";

    public DelegateCommand ContinueCommand { get; }

    /// <summary>
    /// The card offers a single way on, so the choice function is not asked.
    /// </summary>
    public override void AnswerItself(Func<int, int> choose) => Continue();

    /// <summary>
    /// Only a plus has to be added, as a negative number brings its own sign: 5 gives "+5", 0 gives
    /// "0" and -3 gives "-3".
    /// </summary>
    internal static string Gain(int gain) => gain > 0 ? $"+{gain}" : $"{gain}";

    /// <summary>
    /// The first matching arm wins, so the order must stay descending: 85 fails the first and gets
    /// an "A".
    /// </summary>
    private static (string Grade, string Color) GradeOf(float rating) => rating switch
    {
        >= 90 => ("A+", Tone.Good),
        >= 80 => ("A", Tone.Good),
        >= 70 => ("B", Tone.Waiting),
        >= 60 => ("C", Tone.Poor),
        _ => ("D", Tone.Bad)
    };

    private void Continue()
    {
        // Tests the field and not Result, because the default object must not reach
        // FestivalManager as if it had been played.
        if (result is not null)
            FestivalManager.OnPerformanceResultsContinue(result);
        Shell.Leave(this);
    }
}
