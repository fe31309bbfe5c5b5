namespace KEL;

/// <summary>The markup activity menu.</summary>
public partial class ActivitiesViewModel : ViewModelBase, IStaysAfterAnswer
{
    [Later] public static bool HasPendingReturnState => false;
}
