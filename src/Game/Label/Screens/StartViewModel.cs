/*
 * Backs the start screen with a fixed number of career places and a command that leads to the
 * label hub. The places are built once in the constructor, and deleting one only shortens the
 * observable list, so six become five and no new place fills the gap.
 */
using System.Collections.ObjectModel;
using System.Windows.Input;

namespace KEL;

/// <summary>The markup layer's own start: places for careers, and the way to the label.</summary>
public sealed class StartViewModel : ViewModelBase
{
    private const int Places = 6;

    public StartViewModel(MainViewModel? main)
    {
        // Select makes a separate object for each place, so renaming one leaves the others alone.
        Players = [.. Enumerable.Range(0, Places).Select(_ => new PlayerViewModel())];
        DeletePlayerCommand = new DelegateCommand(player =>
        {
            if (player is PlayerViewModel known) Players.Remove(known);
        });
        // Without a main view model the command does nothing.
        NavigateToLabelHubCommand = new RelayCommand(() => main?.NavigateToLabelHub());
    }

    public string LogoPath => "logo";
    public ObservableCollection<PlayerViewModel> Players { get; }
    public ICommand DeletePlayerCommand { get; }
    public ICommand NavigateToLabelHubCommand { get; }
}

public sealed class PlayerViewModel : ViewModelBase
{
    public string Name { get; set => SetProperty(ref field, value); } = "Create New Save";
}
